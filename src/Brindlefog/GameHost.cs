using Brindlefog.Server;
using Engine.Storage;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Program;

/// <summary>The server to play on: the one that is named, or else one of our own inside this program.</summary>
sealed class GameHost(ProgramSettings settings) : IAsyncDisposable
{
    const int Damaged = 11;
    const int NoDatabase = 26;

    GameServer? own;

    /// <summary>Can be called again when it has failed.</summary>
    /// <returns>The server's address, without a "/" at the end.</returns>
    public async Task<string> Open()
    {
        if (settings.Server is { } named)
            return named;

        try
        {
            own ??= await Start();
        }
        catch (SqliteException exception) when (exception.SqliteErrorCode is Damaged or NoDatabase)
        {
            // The player's game lies in a file too, and the account comes back with it.
            PutDataAside(exception.Message);
            own = await Start();
        }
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

    void PutDataAside(string reason)
    {
        var folder = new DataFolder(settings.ServerFolder);
        foreach (var name in (string[])["server.db", "server.db-wal", "server.db-shm"])
            folder.PutAside(name, reason);
    }
}
