using Brindlefog.Server;

namespace Brindlefog.Tests;

/// <summary>The real game server, with a folder that is gone afterwards.</summary>
sealed class WithServer : IAsyncDisposable
{
    readonly DirectoryInfo folder;

    WithServer(DirectoryInfo folder, GameServer server) => (this.folder, Server) = (folder, server);

    public GameServer Server { get; }

    public string Address => Server.Address;

    public string DataFolder => Path.Combine(folder.FullName, "data");

    /// <param name="contentFolder">An empty one of its own, unless a test needs another.</param>
    /// <param name="arenaNeighbours">As many as usual, if it isn't said.</param>
    public static async Task<WithServer> Start(string? contentFolder = null, TimeProvider? time = null, int? arenaNeighbours = null)
    {
        var folder = Directory.CreateTempSubdirectory("brindlefog-");
        var options = new GameServerOptions
        {
            DataFolder = Path.Combine(folder.FullName, "data"),
            ContentFolder = contentFolder ?? Path.Combine(folder.FullName, "content"),
            Time = time ?? TimeProvider.System,
        };
        return new WithServer(folder, await GameServer.Start(arenaNeighbours is { } count ? options with { ArenaNeighbours = count } : options));
    }

    public void WriteContent(string name, string text)
    {
        var path = Path.Combine(folder.FullName, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>A way to a server whose answers are late only when a test says so, however busy the computer is.</summary>
    /// <param name="clock">By which they are late; without one they never are.</param>
    public static PalomirBackend Connect(string address, SteppedTime? clock = null) => new(address, clock: clock ?? new());

    /// <summary>A new player who is logged in.</summary>
    /// <inheritdoc cref="Connect"/>
    public static async Task<(PalomirBackend Backend, string Id)> NewPlayer(string address, SteppedTime? clock = null)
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
