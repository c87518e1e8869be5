namespace Brindlefog.Server;

/// <summary>The server's periodic work, every <see cref="ChatRooms.PingInterval"/>. Cheap if there is nothing to do.</summary>
sealed partial class PeriodicWork(ChatRooms chat, Bans bans, NeighbourSimulation neighbours, TimeProvider time, ILogger<PeriodicWork> log) : IAsyncDisposable
{
    readonly CancellationTokenSource end = new();
    readonly SemaphoreSlim turn = new(1);
    Task beating = Task.CompletedTask;

    public void Start() => beating = Go();

    public async ValueTask DisposeAsync()
    {
        await end.CancelAsync();
        await beating;
        end.Dispose();
        turn.Dispose();
    }

    /// <summary>Waits for the current run, if there is one, and then runs another.</summary>
    public async Task Run()
    {
        await turn.WaitAsync();
        try
        {
            chat.Ping();
            await bans.ReadFile();
            await neighbours.Update();
        }
        finally
        {
            turn.Release();
        }
    }

    async Task Go()
    {
        using var timer = new PeriodicTimer(ChatRooms.PingInterval, time);
        try
        {
            do
                await TryToBeat();
            while (await timer.WaitForNextTickAsync(end.Token));
        }
        catch (OperationCanceledException)
        {
            // The server is stopping.
        }
    }

    async Task TryToBeat()
    {
        try
        {
            await Run();
        }
        catch (Exception exception)
        {
            LogFailure(exception);
        }
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "The periodic work of the server failed")]
    partial void LogFailure(Exception exception);
}
