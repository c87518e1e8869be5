namespace SaveKill;

/// <summary>
/// One of the computers on which somebody plays. It does what the window does: it saves what was played every now and then, and
/// begins again where the game has gone on elsewhere. Whatever is played is one more picture in the profile, which no other round has.
/// </summary>
/// <param name="folder">Keeps account and game.</param>
/// <param name="answer">Hears the questions, with the account.</param>
sealed class HomeComputer(string server, string folder, Func<string, StartupQuestion, Task<bool>> answer)
{
    Initializer? game;
    Wire? wire;
    bool isWatched;

    public LineFault Fault { get; set; }

    /// <summary>Somebody sits down: the game starts, or has stood there open, minimised or asleep.</summary>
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
            // The hand on the mouse.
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

    /// <summary>Two minutes are over.</summary>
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

    /// <summary>By the first key that somebody presses at a computer that was left behind.</summary>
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
