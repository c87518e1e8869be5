using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>Provides the server to play on: the one from the settings, or else one started inside this process.</summary>
sealed class GameHost(ProgramSettings settings) : IAsyncDisposable
{
    GameServer? ownServer;

    /// <summary>The player's files. <see cref="Open"/> locks them against other instances of the game.</summary>
    public DataFolder PlayerFolder { get; } = settings.PlayerFolder;

    /// <summary>Locks the player's files and finds or starts the server. Can be called again after a failure.</summary>
    /// <returns>The server's address without a trailing slash.</returns>
    /// <exception cref="StartupException">A problem that the player can solve.</exception>
    public async Task<string> Open()
    {
        // Lock before starting a server: two of them would work on the same data.
        if (!PlayerFolder.TryLock())
            throw new StartupException(LC.POPUP_TITLE_ALREADY_RUNNING, LC.POPUP_BODY_ALREADY_RUNNING, PlayerFolder.Path);
        StartupException.CheckWritable(PlayerFolder);
        var address = await FindServer();
        PlayerFolder.ReserveSpace();
        return address;
    }

    async Task<string> FindServer()
    {
        StartupException.CheckNotLocked(settings.ComputerFolder);
        StartupException.CheckNotLocked(PlayerFolder);
        if (settings.Server is { } chosenServer)
        {
            StartupException.CheckAddress(chosenServer);
            return chosenServer;
        }

        if (ownServer is null)
        {
            var serverFolder = new DataFolder(settings.ServerFolder);
            StartupException.CheckWritable(serverFolder);
            StartupException.CheckNotLocked(serverFolder);
            ownServer = await StartServer();
        }
        return ownServer.Address;
    }

    /// <summary>
    /// Recreates an account that the server in this process has lost, by id and PIN, and returns the PIN. Null when playing on another server.
    /// </summary>
    public Func<string, string?, Task<string>>? RestoreAccount => ownServer is null ? null : ownServer.Restore;

    public ValueTask DisposeAsync() => ownServer?.DisposeAsync() ?? ValueTask.CompletedTask;

    Task<GameServer> StartServer() => GameServer.Start(new GameServerOptions
    {
        DataFolder = settings.ServerFolder,
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        IsForOnePlayer = true,
        Log = new ServerLog(),
    });
}
