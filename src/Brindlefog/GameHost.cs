using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>The server to play on: the one that is named, or else one of our own inside this program.</summary>
sealed class GameHost(ProgramSettings settings) : IAsyncDisposable
{
    GameServer? own;

    /// <summary>Can be called again when it has failed.</summary>
    /// <returns>The server's address, without a "/" at the end.</returns>
    public async Task<string> Open()
    {
        if (settings.Server is { } named)
            return named;
        own ??= await Start();
        return own.Address;
    }

    /// <summary>Gives the player the account back that a server of our own has lost.</summary>
    public Task RestoreAccount(string id, string pin) => own?.Restore(id, pin) ?? Task.CompletedTask;

    public ValueTask DisposeAsync() => own?.DisposeAsync() ?? ValueTask.CompletedTask;

    Task<GameServer> Start() => GameServer.Start(new GameServerOptions
    {
        DataFolder = settings.ServerFolder,
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        Log = new HostLog(),
    });
}
