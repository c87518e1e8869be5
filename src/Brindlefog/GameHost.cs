using Brindlefog.Server;

namespace Brindlefog.Program;

/// <summary>The server to play on: the one that is named, or else one of our own inside this program.</summary>
sealed class GameHost(ProgramSettings settings) : IAsyncDisposable
{
    GameServer? own;

    /// <summary>The player's files, which are nobody else's from the first <see cref="Open"/> that succeeds.</summary>
    public DataFolder PlayerFolder { get; } = settings.PlayerFolder;

    /// <summary>Can be called again when it has failed.</summary>
    /// <returns>The server's address, without a "/" at the end.</returns>
    /// <exception cref="Trouble">The player can do something about it.</exception>
    public async Task<string> Open()
    {
        // Before a server of our own starts: two of them would work on the same data.
        if (!PlayerFolder.Claim())
            throw new Trouble(LC.POPUP_TITLE_ALREADY_RUNNING, LC.POPUP_BODY_ALREADY_RUNNING, PlayerFolder.Path);
        Trouble.CheckRoomIn(PlayerFolder);
        var address = await FindServer();
        PlayerFolder.HoldRoom();
        return address;
    }

    async Task<string> FindServer()
    {
        Trouble.CheckFilesIn(settings.ComputerFolder);
        Trouble.CheckFilesIn(PlayerFolder);
        if (settings.Server is { } named)
        {
            Trouble.CheckAddress(named);
            return named;
        }

        if (own is null)
        {
            var data = new DataFolder(settings.ServerFolder);
            Trouble.CheckRoomIn(data);
            Trouble.CheckFilesIn(data);
            own = await Start();
        }
        return own.Address;
    }

    /// <summary>Gives the player the account back that a server of our own has lost; none for somebody else's server.</summary>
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
