namespace SaveKill;

/// <summary>
/// One of the computers on which somebody plays. Like the real window, it saves now and then, and restarts the game if the player has
/// continued it on another computer. Each action unlocks another profile picture, by which it can be found in a save.
/// </summary>
/// <param name="folder">Holds account and save.</param>
/// <param name="answer">Answers the game's questions. The first argument is the folder.</param>
sealed class HomeComputer(string server, string folder, Func<string, StartupQuestion, Task<bool>> answer)
{
    Initializer? game;
    ObservingProxy? proxy;
    bool isInUse;

    public ConnectionFault Fault { get; set; }

    /// <summary>Starts the game, or wakes up the one that was left open, minimised or asleep.</summary>
    public async Task SitDown()
    {
        if (game is null)
        {
            proxy = new ObservingProxy(server);
            game = await WindowlessGame.Start(proxy.Address, folder, answer: question => answer(folder, question));
            await game.Saves.SaveIfNeeded();
        }
        else
        {
            proxy!.Fault = ConnectionFault.None;
            if (!isInUse)
            {
                await game.Saves.SaveIfNeeded();
                game.Sync();
                await WindowlessGame.Finish(game);
            }
            // The player moves the mouse.
            await game.Saves.CheckOtherComputers();
            await RestartIfSuperseded();
        }
        (isInUse, proxy.Fault) = (true, Fault);
    }

    public void Play(int action)
    {
        game!.SaveData!.Profile.UnlockedProfilePictures.Add(action);
        game.Saves.RecordActivity();
    }

    /// <summary>Stands for what the real game does every two minutes.</summary>
    public Task Sync() => isInUse ? game!.Saves.Sync() : Task.CompletedTask;

    public async Task Leave(ExitKind exitKind)
    {
        if (exitKind == ExitKind.Closed)
            await game!.Saves.SaveAtEndOfRun();
        if (exitKind == ExitKind.Minimised)
            await game!.Saves.SaveIfNeeded();
        isInUse = exitKind == ExitKind.LeftOpen;
        if (exitKind is not (ExitKind.Closed or ExitKind.Killed))
            return;
        proxy!.Fault = ConnectionFault.Cut;
        proxy.Dispose();
        game!.Dispose();
        (game, Fault) = (null, ConnectionFault.None);
    }

    /// <summary>The first key press at a computer whose game is outdated restarts it.</summary>
    public async Task RestartIfSuperseded()
    {
        if (game is not { Saves.IsSuperseded: true })
            return;
        proxy!.Fault = ConnectionFault.None;
        game.Saves.RecordActivity();
        await game.Saves.SaveAtEndOfRun();
        game.Initialize();
        await WindowlessGame.Finish(game);
        await game.Saves.SaveIfNeeded();
        proxy.Fault = Fault;
    }
}
