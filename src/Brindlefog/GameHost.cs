using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>The server to play on: the one that is named, or else one of our own inside this program.</summary>
sealed class GameHost(string address, GameServer? own) : IAsyncDisposable
{
    /// <summary>Without a "/" at the end.</summary>
    public string Address => address;

    /// <param name="address">Empty or null when the player has named no server.</param>
    public static async Task<GameHost> Open(string? address)
    {
        if (!string.IsNullOrWhiteSpace(address))
            return new GameHost(address.Trim().TrimEnd('/'), null);

        var server = await GameServer.Start(new GameServerOptions
        {
            DataFolder = GameServerOptions.UsualDataFolder,
            ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
            Log = new HostLog(),
        });
        return new GameHost(server.Address, server);
    }

    public ValueTask DisposeAsync() => own?.DisposeAsync() ?? ValueTask.CompletedTask;
}
