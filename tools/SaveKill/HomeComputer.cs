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
    Wire? wire;
    bool isWatched;

    public LineFault Fault { get; set; }

    /// <summary>Starts the game, or wakes up the one that was left open, minimised or asleep.</summary>
    public async Task SitDown()
    {
        if (game is null)
        {
            wire = new Wire(server);
            game = await WindowlessGame.Start(wire.Address, folder, answer: question => answer(folder, question));
            await game.Saves.SaveWhatWasPlayed();
        }
        else
        {
            wire!.Fault = LineFault.None;
            if (!isWatched)
            {
                await game.Saves.SaveWhatWasPlayed();
                game.Sync();
                await WindowlessGame.Finish(game);
            }
            // The player moves the mouse.
            await game.Saves.LookElsewhere();
            await BeginAgainIfLeftBehind();
        }
        (isWatched, wire.Fault) = (true, Fault);
    }

    public void Play(int deed)
    {
        game!.SaveData!.Profile.UnlockedProfilePictures.Add(deed);
        game.Saves.NotePlayer();
    }

    /// <summary>Called every two minutes.</summary>
    public Task KeepUp() => isWatched ? game!.Saves.KeepUp() : Task.CompletedTask;

    public async Task Leave(Farewell farewell)
    {
        if (farewell == Farewell.Closed)
            await game!.Saves.SaveAsItStands();
        if (farewell == Farewell.Minimised)
            await game!.Saves.SaveWhatWasPlayed();
        isWatched = farewell == Farewell.LeftOpen;
        if (farewell is not (Farewell.Closed or Farewell.Killed))
            return;
        wire!.Fault = LineFault.Cut;
        wire.Dispose();
        game!.Dispose();
        (game, Fault) = (null, LineFault.None);
    }

    /// <summary>The first key press at a computer whose game is outdated restarts it.</summary>
    public async Task BeginAgainIfLeftBehind()
    {
        if (game is not { Saves.IsLeftBehind: true })
            return;
        wire!.Fault = LineFault.None;
        game.Saves.NotePlayer();
        await game.Saves.SaveAsItStands();
        game.Initialize();
        await WindowlessGame.Finish(game);
        await game.Saves.SaveWhatWasPlayed();
        wire.Fault = Fault;
    }
}
