/*
 * Runs a real server and the games of its players inside one test, and keeps them moving while the
 * test waits. Waiting goes through Until, which passes Update to the stage so that the listed
 * games advance until the condition holds. Both Run methods build on it, and so does Enter, which
 * returns a player once its guild data is synced.
 */
namespace Brindlefog.Tests;

/// <summary>The games of several players on one server, with one clock for all.</summary>
sealed class Village : IDisposable
{
    readonly List<Villager> players = [];
    readonly WithServer server;

    public Village()
    {
        Stage.Show(Views);
        server = Task.Run(() => WithServer.Start(Path.Combine(AppContext.BaseDirectory, "content"), Clock)).Result;
    }

    public SteppedTime Clock { get; } = new();

    public TestStage Stage { get; } = new(320, 180) { IsWatched = false };

    public Views Views { get; } = new();

    public Server.GameServer Server => server.Server;

    /// <summary>Adds a player, by default with enough diamonds for everything.</summary>
    /// <param name="config">Another one than the shipped one simulates an older or newer game.</param>
    public Villager Enter(int diamonds = 10_000, ConfigData? config = null)
    {
        var wire = new Wire(server.Address);
        var (backend, id) = Run(WithServer.NewPlayer(wire.Address, Clock));
        var save = new SaveData();
        save.Currency.Diamonds = diamonds;
        var player = new Villager(this, wire, backend, id, save, config ?? ShippedConfiguration.Whole);
        // The player must be listed before the wait below, because Update advances only listed
        // games and this one would otherwise not get synced.
        players.Add(player);
        Until(() => player.Guilds.IsSynced);
        return player;
    }

    public T Run<T>(Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    public void Run(Task task)
    {
        Until(() => task.IsCompleted);
        // Rethrows the task's own exception, where Result would wrap it in an AggregateException.
        task.GetAwaiter().GetResult();
    }

    public void Until(Func<bool> condition) => Stage.WaitForOthers(condition, Update);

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
