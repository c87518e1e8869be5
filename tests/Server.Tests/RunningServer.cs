/*
 * Runs a GameServer in a temporary folder and hands out players that talk to it over HTTP. Start
 * creates the object and brings up the server through Restart. Stop leaves the folder, clock and
 * log in place, so a test can change content or options and then restart on the same data.
 */
using System.Text.Json;

namespace Brindlefog.Server.Tests;

/// <summary>A server for one test, with its own clock, content folder and log.</summary>
sealed class RunningServer : IAsyncDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("brindlefog-");
    readonly HttpClient http = new();
    GameServer? server;

    public TimerlessClock Time { get; } = new(new DateTimeOffset(2026, 3, 2, 0, 0, 0, TimeSpan.Zero));

    public ListLogger Log { get; } = new();

    /// <summary>
    /// Read only by Restart, so a change counts from the next restart on.
    /// </summary>
    public bool IsForOnePlayer { get; set; }

    /// <summary>
    /// Throws while the server is stopped, like the other members that pass a call on to it.
    /// </summary>
    public string Address => server!.Address;

    public IEnumerable<string> Routes => server!.Routes;

    public string DataFolder => Path.Combine(folder.FullName, "data");

    public static async Task<RunningServer> Start()
    {
        var running = new RunningServer();
        await running.Restart();
        return running;
    }

    public async Task Restart()
    {
        await Stop();
        server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = DataFolder,
            ContentFolder = Path.Combine(folder.FullName, "content"),
            IsForOnePlayer = IsForOnePlayer,
            Time = Time,
            Log = Log,
        });
    }

    public async Task Stop()
    {
        if (server is not null)
            await server.DisposeAsync();
        // Makes a second Stop do nothing, as when DisposeAsync follows a test's own Stop.
        server = null;
    }

    public Task Restore(Player player) => server!.Restore(player.Id, player.Pin);

    public Task Ban(Player player, Brindlefog.Server.Ban ban) => server!.Ban(player.Id, ban);

    public Task RunPeriodicWork() => server!.RunPeriodicWork();

    public void WriteContent(string name, string text)
    {
        var path = Path.Combine(folder.FullName, "content", name);
        // The name may contain subfolders, which have to exist before the file is written.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public Player Stranger() => new(http, Address);

    public async Task<Player> NewPlayer()
    {
        var player = Stranger();
        await player.Register();
        await player.LogIn();
        return player;
    }

    public async Task<JsonElement> ServiceSettings() => (await Stranger().Get("/config/tolvan")).Body.GetProperty("tolvanConfig");

    public async ValueTask DisposeAsync()
    {
        // The server has to let go of its files before the folder is deleted.
        await Stop();
        http.Dispose();
        folder.Delete(recursive: true);
    }
}
