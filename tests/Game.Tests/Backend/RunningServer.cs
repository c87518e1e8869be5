using Brindlefog.Server;

namespace Brindlefog.Tests;

/// <summary>The real game server with a temporary folder.</summary>
sealed class RunningServer : IAsyncDisposable
{
    readonly DirectoryInfo folder;

    RunningServer(DirectoryInfo folder, GameServer server) => (this.folder, Server) = (folder, server);

    public GameServer Server { get; }

    public string Address => Server.Address;

    public string DataFolder => Path.Combine(folder.FullName, "data");

    /// <param name="contentFolder">Null for an empty one.</param>
    /// <param name="arenaNeighbours">Null for the server's default.</param>
    public static async Task<RunningServer> Start(string? contentFolder = null, TimeProvider? time = null, int? arenaNeighbours = null)
    {
        var folder = Directory.CreateTempSubdirectory("brindlefog-");
        var options = new GameServerOptions
        {
            DataFolder = Path.Combine(folder.FullName, "data"),
            ContentFolder = contentFolder ?? Path.Combine(folder.FullName, "content"),
            Time = time ?? TimeProvider.System,
        };
        return new RunningServer(folder, await GameServer.Start(arenaNeighbours is { } count ? options with { ArenaNeighbours = count } : options));
    }

    public void WriteContent(string name, string text)
    {
        var path = Path.Combine(folder.FullName, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>Connects to a server. Its time limits follow the test's clock, so that a busy computer causes no timeouts.</summary>
    /// <param name="clock">Null for no timeouts.</param>
    public static PalomirBackend Connect(string address, ManualClock? clock = null) => new(address, clock: clock ?? new());

    /// <summary>Creates a player and logs him in.</summary>
    /// <inheritdoc cref="Connect"/>
    public static async Task<(PalomirBackend Backend, string Id)> NewPlayer(string address, ManualClock? clock = null)
    {
        var backend = Connect(address, clock);
        var account = await backend.CreateUser("English");
        Assert.True((await backend.Login(account.Id!, account.Pin!)).IsSuccess);
        return (backend, account.Id!);
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        folder.Delete(recursive: true);
    }
}
