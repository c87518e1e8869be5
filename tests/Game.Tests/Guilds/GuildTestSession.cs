namespace Brindlefog.Tests;

/// <summary>The games of several players on one server, with one clock for all.</summary>
sealed class GuildTestSession : IDisposable
{
    readonly List<GuildTestPlayer> players = [];
    readonly RunningServer server;

    public GuildTestSession()
    {
        Stage.Show(Views);
        server = Task.Run(() => RunningServer.Start(Path.Combine(AppContext.BaseDirectory, "content"), Clock)).Result;
    }

    public ManualClock Clock { get; } = new();

    public TestStage Stage { get; } = new(320, 180) { DrawsFrames = false };

    public Views Views { get; } = new();

    public Server.GameServer Server => server.Server;

    /// <summary>Adds a player, by default with enough diamonds for everything.</summary>
    /// <param name="config">Another one than the shipped one simulates an older or newer game.</param>
    public GuildTestPlayer AddPlayer(int diamonds = 10_000, ConfigData? config = null)
    {
        var proxy = new FaultyProxy(server.Address);
        var (backend, id) = Run(RunningServer.NewPlayer(proxy.Address, Clock));
        var save = new SaveData();
        save.Currency.Diamonds = diamonds;
        var player = new GuildTestPlayer(this, proxy, backend, id, save, config ?? ShippedConfiguration.Shared);
        players.Add(player);
        WaitUntil(() => player.Guilds.IsSynced);
        return player;
    }

    /// <summary>Runs the games until the task is completed.</summary>
    public T Run<T>(Task<T> task)
    {
        WaitUntil(() => task.IsCompleted);
        return task.Result;
    }

    public void Run(Task task)
    {
        WaitUntil(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    public void WaitUntil(Func<bool> condition) => Stage.WaitInRealTime(condition, Update);

    public void Step(double seconds = TestStage.FrameTime)
    {
        Update(seconds);
        Stage.Step();
    }

    public void Dispose()
    {
        foreach (var player in players)
            player.Dispose();
        Task.Run(async () => await server.DisposeAsync()).Wait();
        Stage.Dispose();
    }

    void Update(double seconds)
    {
        foreach (var player in players)
            player.Features.Update(seconds);
    }
}
