/*
 * Plays a whole game in a TestSession and imitates the other computer with a second connection to
 * the same server and account. Gold marks whose save is in use, typically 111 for this computer
 * and 222 for the other. PlayAndSave has to come first, because PlayElsewhere loads the server's
 * copy and continues it. Tests then advance the clock, send input and wait until the game has
 * taken over a save or shown a popup.
 */
namespace Brindlefog.Tests;

/// <summary>One account, played on this computer and on another one.</summary>
public sealed class TwoComputersTests : IDisposable
{
    /// <summary>
    /// xUnit creates an instance per test, so each has its own session, which Dispose closes.
    /// </summary>
    readonly TestSession game = new();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("open")]
    [InlineData("minimised for a moment")]
    [InlineData("minimised for an hour")]
    [InlineData("asleep")]
    public void An_idle_game_continues_with_the_progress_from_another_computer_without_asking(string state)
    {
        PlayAndSave(111);
        var isMinimised = state.StartsWith("minimised", StringComparison.Ordinal);
        // Only "for a moment" gives one minute; the other three states last an hour.
        var absence = TimeSpan.FromMinutes(state.EndsWith("moment", StringComparison.Ordinal) ? 1 : 60);
        if (isMinimised)
            game.Stage.SendInput(new WindowMinimised());
        PlayElsewhere(222);
        game.Clock.Advance(absence);
        // Sleep sends no window messages. It appears only as a single step of 3600 seconds.
        if (isMinimised)
            game.Stage.SendInput(new WindowRestored());
        else if (state == "asleep")
            game.Stage.Step(1, absence.TotalSeconds);
        else
        {
            CheckOtherComputers();
            game.Stage.SendInput(new PointerMoved(new(9, 9)));
        }

        game.WaitUntil(() => game.IsPlaying && game.Session.Features.Currencies.Gold == 222);
        Assert.Null(game.Popup);
    }

    [Theory]
    [InlineData("presses a key")]
    [InlineData("presses Alt+Tab")]
    [InlineData("closes the window")]
    [InlineData("moves the mouse before the check")]
    [InlineData("presses a key before the check")]
    [InlineData("causes a save before the check")]
    [InlineData("ends a lesson before the check")]
    [InlineData("gets a reward after the check")]
    [InlineData("presses a key while the window comes back")]
    [InlineData("tries again without a connection")]
    public void Returning_to_the_game_does_not_count_as_playing_and_causes_no_save_conflict(string action)
    {
        PlayAndSave(111);
        PlayElsewhere(222);
        switch (action)
        {
            case "presses a key":
                CheckOtherComputers();
                game.Stage.PressKey(Key.Space);
                break;
            case "presses Alt+Tab":
                // The key press of Alt+Tab itself reaches the game before the check and must not
                // pass for playing.
                game.Stage.PressKey(Key.Tab, KeyModifiers.Alt);
                CheckOtherComputers();
                game.Stage.SendInput(new PointerMoved(new(9, 9)));
                break;
            case "closes the window":
                game.Stage.PressKey(Key.F4, KeyModifiers.Alt);
                game.Stage.SendInput(new CloseRequested());
                game.WaitUntil(() => !game.Stage.Stage.IsRunning);
                game.Reopen();
                break;
            case "presses a key while the window comes back":
                game.Stage.SendInput(new WindowMinimised());
                game.Clock.Advance(TimeSpan.FromMinutes(1));
                // The key arrives while the window is still minimised, before the message that it
                // is restored.
                game.Stage.PressKey(Key.Space);
                game.Stage.SendInput(new WindowRestored());
                break;
            case "tries again without a connection":
                // GET requests fail, so the return ends in a popup. The first answer tries again
                // while they still fail; only after that attempt is the connection restored and
                // the second answer given.
                game.ForcedStatuses["GET*"] = 500;
                game.MinimiseFor(TimeSpan.FromMinutes(1));
                game.WaitUntil(() => game.Popup is not null);
                game.Answer();
                game.WaitUntil(() => game.Initializer.Result is not (InitResult.Progress or InitResult.TimeSyncError));
                game.ForcedStatuses.Clear();
                game.Answer();
                break;
            default:
                // Handles the five remaining actions by their first word. All but the mouse
                // movement press Shift, and three of them add a save.
                game.Clock.Advance(TimeSpan.FromMinutes(1));
                if (action.StartsWith("moves", StringComparison.Ordinal))
                    game.Stage.SendInput(new PointerMoved(new(9, 9)));
                else
                    game.Stage.PressKey(Key.Shift);
                if (action.StartsWith("causes", StringComparison.Ordinal))
                    game.Session.Save().Forget();
                if (action.StartsWith("ends", StringComparison.Ordinal))
                {
                    game.Session.ForceSave().Forget();
                    game.Session.DisableAutoSave();
                }
                // The check has interrupted the game by now, so a reward's forced save falls
                // between finding the other progress and loading it.
                game.WaitUntil(() => !game.IsPlaying);
                if (action.StartsWith("gets", StringComparison.Ordinal))
                    game.Session.ForceSave().Forget();
                game.Stage.SendInput(new PointerMoved(new(8, 8)));
                break;
        }

        // Waiting for a popup as well ends the wait as soon as the wrong outcome occurs, and the
        // assertion then reports it.
        game.WaitUntil(() => game.Popup is not null || (game.IsPlaying && game.Session.Features.Currencies.Gold == 222));
        Assert.Null(game.Popup);
    }

    [Fact]
    public void A_save_forced_by_the_tutorial_counts_as_newer_than_the_copy_on_another_computer()
    {
        PlayAndSave(111);
        // The clone keeps the state with 111 gold, as the other computer would still hold it.
        // Loading with it must deliver the forced save as the newer one.
        var older = game.Initializer.SaveData!.Clone();
        game.Clock.Advance(TimeSpan.FromMinutes(1));
        game.Stage.PressKey(Key.Shift);
        game.Session.Features.Currencies.Gold = 222;
        game.Stage.Run(game.Session.ForceSave());
        Assert.Equal(222, game.Stage.Run(Elsewhere(async backend => (await backend.LoadGameData(older)).Data))?.Currency.Gold);
    }

    [Fact]
    public void Progress_is_uploaded_after_a_few_seconds_without_input()
    {
        PlayAndSave(100);
        Play(111);
        // Play only changes the gold. Six seconds without input and one step have to start the
        // upload, which is awaited before the server is read.
        game.Clock.Advance(TimeSpan.FromSeconds(6));
        game.Stage.Step();
        game.Stage.Run(game.Initializer.Saves.PendingSave);
        Assert.Equal(111, GoldOnServer());
    }

    [Theory]
    [InlineData(0, 111)]
    [InlineData(1, 222)]
    public void The_question_about_conflicting_saves_waits_for_the_player_and_the_chosen_save_is_kept(int button, int gold)
    {
        PlayAndSave(100);
        // Progress is made here and elsewhere from the same save of 100, so neither side continues
        // the other. Button 0 keeps this computer's 111 gold and button 1 the other's 222.
        Play(100);
        PlayElsewhere(222);
        Play(111);
        // The popup must show when the game was last played, not the time two hours later at which
        // the conflict was found.
        var played = game.Clock.Now;
        game.Clock.Advance(TimeSpan.FromHours(2));
        // The save attempt finds the conflict. It must stop the game and leave the server's 222
        // untouched, but not ask while nobody is there.
        game.Stage.Run(game.Initializer.Saves.SaveIfNeeded());
        game.Stage.Wait(10);
        Assert.Equal((false, 222), (game.IsPlaying, GoldOnServer()));
        Assert.Null(game.Popup);

        // The mouse movement shows that the player is back, and only then may the question appear.
        game.Stage.SendInput(new PointerMoved(new(9, 9)));
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_SAVE_DIFFERENCE_TITLE), game.Popup!.ViewModel.TitleText);
        var own = Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_GAME, 1, $"{Stringonicer.MakeFancyDateTimeString(played.ToLocalTime())}:{played:ss}");
        Assert.Contains(own, game.Popup!.ViewModel.PopupText);
        // Minimising must not discard the open question; the answer still has to count.
        game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.Answer(button);
        game.WaitUntilPlaying();
        Assert.Equal(gold, game.Session.Features.Currencies.Gold);
        game.Stage.Run(game.Initializer.Saves.PendingSave);
        Assert.Equal(gold, GoldOnServer());
    }

    /// <summary>Lets the game check for progress on other computers, which it does at least every two minutes.</summary>
    void CheckOtherComputers()
    {
        game.Session.Update(120);
        game.WaitUntil(() => !game.IsPlaying);
    }

    void PlayAndSave(int gold)
    {
        game.Play();
        game.Session.Features.Currencies.Gold = gold;
        game.Stage.Run(game.Session.Save());
    }

    /// <summary>
    /// Changes the game without saving it, so that the caller decides when and how the progress
    /// reaches the server.
    /// </summary>
    void Play(int gold)
    {
        game.Stage.PressKey(Key.Shift);
        game.Session.Features.Currencies.Gold = gold;
    }

    /// <summary>
    /// Adds a later time and a history entry to the server's own copy, so the result continues that
    /// copy and is not a conflict in itself.
    /// </summary>
    void PlayElsewhere(int gold) => game.Stage.Run(Elsewhere(async backend =>
    {
        var save = (await backend.LoadGameData()).Data!;
        save.Currency.Gold = gold;
        save.SaveTimestamp += TimeSpan.FromSeconds(1);
        save.History.AddSave("elsewhere", save.SaveTimestamp);
        return (await backend.SaveGameData(JsonSerializer.Default.Serialize(save))).IsSuccess;
    }));

    double GoldOnServer() => game.Stage.Run(Elsewhere(async backend => (await backend.LoadGameData()).Data!.Currency.Gold));

    /// <summary>
    /// Connects and logs in anew on each call, so nothing is shared with the game's own connection
    /// except the account.
    /// </summary>
    async Task<T> Elsewhere<T>(Func<PalomirBackend, Task<T>> work)
    {
        var backend = RunningServer.Connect(game.Server.Address);
        await backend.Login(game.Initializer.Account.ID!, game.Initializer.Account.Pin!);
        return await work(backend);
    }
}
