namespace Brindlefog.Server;

/// <summary>Runs the server's regular jobs every <see cref="ChatRooms.PingInterval"/>. They are cheap if there is nothing to do.</summary>
sealed partial class PeriodicWork(ChatRooms chat, Bans bans, NeighbourSimulation neighbours, TimeProvider time, ILogger<PeriodicWork> log) : IAsyncDisposable
{
    readonly CancellationTokenSource stopping = new();
    readonly SemaphoreSlim runLock = new(1);
    Task loop = Task.CompletedTask;

    public void Start() => loop = RunUntilStopped();

    public async ValueTask DisposeAsync()
    {
        await stopping.CancelAsync();
        await loop;
        stopping.Dispose();
        runLock.Dispose();
    }

    /// <summary>Waits for the current run, if there is one, and then runs another.</summary>
    public async Task Run()
    {
        await runLock.WaitAsync();
        try
        {
            chat.Ping();
            await bans.ApplyFile();
            await neighbours.Update();
        }
        finally
        {
            runLock.Release();
        }
    }

    async Task RunUntilStopped()
    {
        using var timer = new PeriodicTimer(ChatRooms.PingInterval, time);
        try
        {
            do
                await TryRun();
            while (await timer.WaitForNextTickAsync(stopping.Token));
        }
        catch (OperationCanceledException)
        {
            // The server is stopping.
        }
    }

    async Task TryRun()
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
