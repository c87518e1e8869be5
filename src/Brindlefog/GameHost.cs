using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>The server to play on: the one that is named, or else one of our own inside this program.</summary>
sealed class GameHost(string address, GameServer? own) : IAsyncDisposable
{
    /// <summary>Without a "/" at the end.</summary>
    public string Address => address;

    public static async Task<GameHost> Open(ProgramSettings settings)
    {
        if (settings.Server is { } named)
            return new GameHost(named, null);

        var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = settings.ServerFolder,
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            Log = new HostLog(),
        });
        return new GameHost(server.Address, server);
    }

    public ValueTask DisposeAsync() => own?.DisposeAsync() ?? ValueTask.CompletedTask;
}
