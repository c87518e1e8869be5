namespace SaveKill;

/// <summary>
/// One of the computers on which somebody plays. Like the window, it saves now and then, and restarts the game when it has gone on
/// elsewhere. Each action unlocks another profile picture, so that it can be recognised.
/// </summary>
/// <param name="folder">Holds account and save.</param>
/// <param name="answer">Answers the game's questions. Gets the folder too.</param>
sealed class HomeComputer(string server, string folder, Func<string, StartupQuestion, Task<bool>> answer)
{
    Initializer? game;
    ObservingProxy? wire;
    bool isWatched;

    public ConnectionFault Fault { get; set; }

    /// <summary>Starts the game, or wakes up the one that was left open, minimised or asleep.</summary>
    public async Task SitDown()
    {
        if (game is null)
        {
            wire = new ObservingProxy(server);
            game = await WindowlessGame.Start(wire.Address, folder, answer: question => answer(folder, question));
            await game.Saves.SaveIfNeeded();
        }
        else
        {
            wire!.Fault = ConnectionFault.None;
            if (!isWatched)
            {
                await game.Saves.SaveIfNeeded();
                game.Sync();
                await WindowlessGame.Finish(game);
            }
            // The player moves the mouse.
            await game.Saves.CheckOtherComputers();
            await BeginAgainIfLeftBehind();
        }
        (isWatched, wire.Fault) = (true, Fault);
    }

    public void Play(int deed)
    {
        game!.SaveData!.Profile.UnlockedProfilePictures.Add(deed);
        game.Saves.RecordActivity();
    }

    /// <summary>Called every two minutes.</summary>
    public Task KeepUp() => isWatched ? game!.Saves.Sync() : Task.CompletedTask;

    public async Task Leave(ExitKind farewell)
    {
        if (farewell == ExitKind.Closed)
            await game!.Saves.SaveAtEndOfRun();
        if (farewell == ExitKind.Minimised)
            await game!.Saves.SaveIfNeeded();
        isWatched = farewell == ExitKind.LeftOpen;
        if (farewell is not (ExitKind.Closed or ExitKind.Killed))
            return;
        wire!.Fault = ConnectionFault.Cut;
        wire.Dispose();
        game!.Dispose();
        (game, Fault) = (null, ConnectionFault.None);
    }

    /// <summary>The first key press at a computer whose game is outdated restarts it.</summary>
    public async Task BeginAgainIfLeftBehind()
    {
        if (game is not { Saves.IsSuperseded: true })
            return;
        wire!.Fault = ConnectionFault.None;
        game.Saves.RecordActivity();
        await game.Saves.SaveAtEndOfRun();
        game.Initialize();
        await WindowlessGame.Finish(game);
        await game.Saves.SaveIfNeeded();
        wire.Fault = Fault;
    }
}
