using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>Provides the server to play on: the one from the settings, or else one started inside this process.</summary>
sealed class GameHost(ProgramSettings settings) : IAsyncDisposable
{
    GameServer? own;

    /// <summary>The player's files. <see cref="Open"/> locks them against other instances of the game.</summary>
    public DataFolder PlayerFolder { get; } = settings.PlayerFolder;

    /// <summary>Can be called again after a failure.</summary>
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
        if (settings.Server is { } named)
        {
            StartupException.CheckAddress(named);
            return named;
        }

        if (own is null)
        {
            var data = new DataFolder(settings.ServerFolder);
            StartupException.CheckWritable(data);
            StartupException.CheckNotLocked(data);
            own = await Start();
        }
        return own.Address;
    }

    /// <summary>Recreates an account that the server in this process has lost. Null when playing on another server.</summary>
    public Func<string, string?, Task<string>>? RestoreAccount => own is null ? null : own.Restore;

    public ValueTask DisposeAsync() => own?.DisposeAsync() ?? ValueTask.CompletedTask;

    Task<GameServer> Start() => GameServer.Start(new GameServerOptions
    {
        DataFolder = settings.ServerFolder,
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        IsForOnePlayer = true,
        Log = new HostLog(),
    });
}
