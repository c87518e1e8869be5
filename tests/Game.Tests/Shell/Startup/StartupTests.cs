/*
 * Plays the whole game through TestSession to check startup, return after an absence, bans,
 * version checks, account recovery and saving on exit. The usual path is to start the game, change
 * something behind its back (a forced status, a content file, the clock or the server's folder),
 * then reopen or restore the window and wait for a popup or for play to go on. Gold serves as the
 * marker that shows which save was loaded. Properties of the session that feed its dependencies
 * must be set before Open or Reopen, because they are read there.
 */
using Brindlefog.Server;

namespace Brindlefog.Tests;

/// <summary>Start, absence, clock and saving depend on each other, so they are tested together.</summary>
public sealed class StartupTests : IDisposable
{
    readonly TestSession game = new();

    Initializer Initializer => game.Initializer;

    public void Dispose() => game.Dispose();

    /// <summary>Even if the first start ends in the first lesson, during which the game doesn't save by itself.</summary>
    [Fact]
    public void The_second_start_loads_the_same_account_and_save()
    {
        // Open passes this on, so setting it after Play would have no effect on this start.
        game.ShowTutorial = true;
        game.Play();
        var expected = (Initializer.UserId, game.Session.Features.PlayerProfile.PublicProfile.Name, game.Session.Features.Currencies.Gold);
        Assert.True(expected.Gold > 0);
        // Reopen destroys the UI without closing the window properly, so the save has to be
        // finished before that.
        game.Stage.Run(Initializer.Saves.PendingSave);

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(expected, (Initializer.UserId, game.Session.Features.PlayerProfile.PublicProfile.Name, game.Session.Features.Currencies.Gold));
        // The counter is part of the save, so 2 shows that the second start continued the first
        // save instead of creating another.
        Assert.Equal(2, Initializer.SaveData!.Starts);
    }

    /// <summary>
    /// Each row breaks one request of the startup and names the popup it must lead to. The status
    /// can matter as well: a login that fails with 500 is a login error, but one that fails with
    /// 401 means that the account is unknown.
    /// </summary>
    [Theory]
    [InlineData("GET /config/tolvan", 500, LC.POPUP_TITLE_LOCALIZATION_ERROR)]
    [InlineData("GET /translations*", 500, LC.POPUP_TITLE_LOCALIZATION_ERROR)]
    [InlineData("POST /users", 500, LC.POPUP_TITLE_CREATE_USER_ERROR)]
    [InlineData("POST /users/login", 500, LC.POPUP_TITLE_LOGIN_ERROR)]
    [InlineData("POST /users/login", 401, LC.POPUP_TITLE_ACCOUNT_UNKNOWN)]
    [InlineData("GET /client-data", 500, LC.POPUP_TITLE_LOAD_GAMESAVE_ERROR)]
    [InlineData("GET /time", 500, LC.POPUP_TITLE_SYNC_ERROR)]
    [InlineData("GET /configuration*", 500, LC.POPUP_TITLE_CONFIG_ERROR)]
    public void A_failed_request_during_startup_shows_its_error_and_can_be_retried(string route, int status, string title)
    {
        game.ForcedStatuses[route] = status;
        game.Open();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(title), game.Popup!.ViewModel.TitleText);
        // Leaving and returning while the error is shown must neither close the popup nor put
        // another one in its place.
        game.MinimiseFor(TimeSpan.FromHours(1));
        Assert.Equal(Localizer.L(title), game.Popup!.ViewModel.TitleText);

        // The retry sends the same request again, so with the status still forced it would end in
        // the same error.
        game.ForcedStatuses.Clear();
        game.Answer();
        game.WaitUntilPlaying();
        Assert.Null(game.Popup);
        // The failed attempt must not count as a start.
        Assert.Equal(1, Initializer.SaveData!.Starts);
    }

    [Fact]
    public void A_banned_player_cannot_continue_and_the_game_closes_after_the_message()
    {
        game.Play();
        // A request that is still on its way would show the message about a social ban first.
        game.WaitUntil(() => game.Session.Features.Guilds.IsSynced);
        // The ban is set on the server alone, so the running game learns of it only from a later
        // response.
        game.Stage.Run(game.Server.Ban(Initializer.UserId!, Ban.Account));
        game.MinimiseFor(TimeSpan.FromHours(1));
        game.WaitUntil(() => game.Popup is not null);

        // A second absence while the message is open must not become a way back into the game.
        game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.Stage.Wait(1);
        Assert.False(game.IsPlaying);
        game.Answer();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
    }

    [Fact]
    public void A_player_whose_account_is_banned_during_the_game_is_told_the_reason()
    {
        game.Play();
        // A request that is still on its way would show the message about a social ban first.
        game.WaitUntil(() => game.Session.Features.Guilds.IsSynced);
        game.Stage.Run(game.Server.Ban(Initializer.UserId!, Ban.Account));
        // This save is the request that meets the ban. The game has to be paused as soon as it is
        // done, even before the popup is visible.
        game.Stage.Run(Initializer.Saves.ForceSave());
        Assert.False(game.IsPlaying);
        game.Stage.SendInput(new PointerMoved(new(9, 9)));
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_BANNED), game.Popup!.ViewModel.TitleText);
    }

    [Fact]
    public void A_social_ban_is_announced_but_the_game_continues_and_other_accounts_are_not_affected()
    {
        game.Play();
        game.Stage.Run(game.Server.Ban(Initializer.UserId!, Ban.Social));
        // Any request that the server refuses because of the ban would do. The popup is expected
        // right after the response, without further waiting.
        game.Stage.Run(Initializer.Backend.UpdateOwnLeaderboardScore(game.Clock.Now, 1));
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), game.Popup!.ViewModel.TitleText);
        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
        Assert.Null(game.Popup);
        Assert.True(game.IsPlaying);

        // The ban belongs to the account, not to the next player on this computer.
        var next = game.Stage.Run(Initializer.Backend.CreateUser("en"));
        // Replaces the account on this computer, so the restart below logs in as the new player.
        Initializer.Account.Set(next.Id!, next.Pin!);
        // Empties the list, so that the check at the end sees only requests made after the change
        // of account.
        game.TakeRequests();
        game.UI.ViewModel.RestartGame();
        game.WaitUntilPlaying();
        game.WaitUntil(() => game.Session.Features.Guilds.IsSynced);
        // The guild is requested for the new ID, so the social features are not still switched off
        // by the ban of the previous account.
        Assert.Contains($"GET /users/{next.Id}/guild", game.TakeRequests());
    }

    [Fact]
    public void The_message_about_a_social_ban_during_startup_appears_above_the_map()
    {
        game.Play();
        game.Stage.Run(game.Server.Ban(Initializer.UserId!, Ban.Social));
        // This runs while the session is being created at the next start, so the response about
        // the ban arrives before the map is shown.
        game.AddFeatures = _ => game.Stage.Run(Initializer.Backend.UpdateOwnLeaderboardScore(game.Clock.Now, 1));
        game.Reopen();
        game.WaitUntilPlaying();
        game.Stage.Wait(1);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), game.Popup!.ViewModel.TitleText);
        // An existing popup is not enough. Below the interface of the map it would be hidden.
        Assert.True(game.Popup.ZIndex > game.UI.FindDescendants<AdsInfoUI>().Single().ZIndex);
    }

    /// <summary>Only fights slow down, because players couldn't follow them otherwise.</summary>
    [Fact]
    public void Features_receive_the_full_elapsed_time_on_a_slow_computer()
    {
        var passed = 0d;
        game.AddFeatures = session => session.Features.AddUpdate("Clock", seconds => passed += seconds);
        game.Play();
        // The frames during startup were counted too, so the sum starts again here.
        passed = 0;
        // Four frames of half a second add up to the 2 seconds that the feature must receive,
        // although the main loop limits its own DeltaTime to MaxDeltaTime in each of them.
        game.Stage.Step(4, .5);
        Assert.Equal(2, passed, 3);
        Assert.Equal(MainLoop.MaxDeltaTime, game.Stage.Loop.DeltaTime, 3);
    }

    /// <summary>
    /// The number is the major version that the server reports. With 99 the game is too old for the
    /// server, with 0 the server is too old for the game.
    /// </summary>
    [Theory]
    [InlineData(99, LC.POPUP_BODY_APP_VERSION_ERROR)]
    [InlineData(0, LC.POPUP_BODY_SERVER_VERSION_ERROR)]
    public void If_the_versions_do_not_fit_the_player_learns_whether_the_game_or_the_server_is_outdated(int major, string text)
    {
        game.WriteContent("config/version.json", $$"""{"major":{{major}},"minor":0}""");
        game.Open();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(text), game.Popup!.ViewModel.PopupText);
    }

    [Fact]
    public void A_store_page_that_cannot_be_opened_is_named_above_the_message_about_the_new_version()
    {
        game.StorePage = "store.test/game";
        game.WriteContent("config/version.json", """{"major":99,"minor":0}""");
        game.Open();
        game.WaitUntil(() => game.Popup is not null);
        // The first answer tries to open the store page. As that fails, the popup shows the
        // address, so that the player can enter it by hand.
        game.Answer();
        game.Stage.Wait(1);
        Assert.Contains(game.StorePage, game.Popup!.ViewModel.PopupText);
        // Answering the message with the address leads back to the one about the version, so the
        // player can't get past it.
        game.Answer();
        game.Stage.Wait(1);
        Assert.Equal(Localizer.L(LC.POPUP_BODY_APP_VERSION_ERROR), game.Popup!.ViewModel.PopupText);
    }

    /// <summary>With a server that doesn't answer it stays, with one that does it is fading out at the time of the click.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Clicks_and_keys_on_the_loading_screen_buy_nothing_in_the_shop_behind_it(bool staysLoading)
    {
        game.Play();
        game.Session.Features.Currencies.Diamonds = 9999;
        game.UI.FindDescendants<Views>().First().NavigateTo(game.Session.Map.Shop.Screen);
        game.Stage.Wait(1);
        // The position is taken while the shop is still accessible. The click below goes to this
        // point of the canvas, whatever lies on top of it by then.
        var button = game.UI.FindDescendants<PriceButton>(onlyActive: true).First().CanvasCenter;
        // Status 0 leaves the request unanswered, so the loading screen can't finish.
        if (staysLoading)
            game.ForcedStatuses["GET /config/tolvan"] = 0;
        game.MinimiseFor(TimeSpan.FromHours(1));
        if (staysLoading)
            game.Stage.Wait(1);
        else
            game.WaitUntilPlaying();
        game.Stage.Click(button);
        // Tab would otherwise move the focus to a button behind the loading screen, where another
        // key could press it.
        game.Stage.PressKey(Key.Tab);
        Assert.Null(game.Stage.Stage.Keyboard.Focus);
        game.Stage.Wait(1);
        Assert.Equal(9999, game.Session.Features.Currencies.Diamonds);
    }

    [Fact]
    public void An_exception_while_the_game_is_created_shows_an_error_instead_of_an_empty_window()
    {
        game.Play();
        // Replaced only after a successful start, so the exception hits the restart below.
        Initializer.StartGame = () => throw new InvalidOperationException("Half of the rules are missing.");
        game.UI.ViewModel.RestartGame();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_ANY_ERROR), game.Popup!.ViewModel.TitleText);
        // The loading screen has to stay behind the popup, because there is no game to show.
        Assert.NotEmpty(game.UI.FindDescendants<LoadingScreenUI>(onlyActive: true));
    }

    [Fact]
    public void Only_a_long_absence_repeats_the_login_but_even_a_short_one_updates_the_clock_and_checks_the_save_on_the_server()
    {
        game.Play();
        // Finishes the save of the start before the list is emptied. Otherwise its requests could
        // be mistaken for those of the return.
        game.Stage.Run(Initializer.Saves.PendingSave);
        game.TakeRequests();
        game.MinimiseFor(TimeSpan.FromMinutes(3));
        game.WaitUntilPlaying();
        game.Stage.Run(Initializer.Saves.PendingSave);
        var requests = game.TakeRequests();
        // Three minutes are short enough to skip the login, while a day, as below, is not.
        Assert.DoesNotContain("POST /users/login", requests);
        Assert.Contains("GET /time", requests);
        // Only the beginning is compared, so the test doesn't depend on the rest of the route.
        Assert.Contains(requests, request => request.StartsWith("GET /client-data", StringComparison.Ordinal));

        game.MinimiseFor(TimeSpan.FromDays(1));
        game.WaitUntilPlaying();
        Assert.Contains("POST /users/login", game.TakeRequests());
        Assert.Equal(game.Clock.Now, Initializer.SaveData!.Time.LastSeen);
    }

    [Fact]
    public void A_player_who_leaves_again_before_the_game_continues_still_gets_the_reminders()
    {
        var reminders = 0;
        game.Notify = (_, _) => reminders++;
        game.Play();
        // Without the time the game can't continue after the return, so the player leaves for the
        // second time from the error popup.
        game.ForcedStatuses["GET /time"] = 500;
        game.MinimiseFor(TimeSpan.FromMinutes(10));
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(0, reminders);

        // The first one is due 15 minutes after the player has first left.
        game.MinimiseFor(TimeSpan.FromMinutes(6));
        // 10 + 6 = 16 minutes have passed since the first departure, so one reminder is due.
        // Counted from the second departure it would be only 6 minutes, and none would appear.
        Assert.Equal(1, reminders);
    }

    [Fact]
    public void A_game_that_finishes_loading_while_minimised_starts_when_the_window_is_restored()
    {
        game.Open();
        game.Stage.SendInput(new WindowMinimised());
        // Initialization may succeed in the background, but the session must stay paused until the
        // window is back.
        game.WaitUntil(() => Initializer.Result == InitResult.Success);
        game.Clock.Advance(TimeSpan.FromMinutes(10));
        Assert.False(game.IsPlaying);

        game.Stage.SendInput(new WindowRestored());
        game.WaitUntilPlaying();
    }

    [Fact]
    public void A_changed_configuration_is_applied_only_after_the_player_has_confirmed_it()
    {
        game.Play();
        // The running game keeps its old configuration. It notices the change when the player
        // returns.
        game.WriteContent("config/squadSize.json", "5");
        game.MinimiseFor(TimeSpan.FromMinutes(4));
        game.WaitUntil(() => game.Popup is not null);
        // Another absence while the question is open must not count as a confirmation.
        game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.Stage.Wait(1);
        Assert.False(game.IsPlaying);

        game.Answer();
        game.WaitUntilPlaying();
        Assert.Equal(5, Initializer.ConfigData!.SquadSize);
        Assert.Null(game.Popup);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_game_continues_without_loss_when_the_server_is_available_again(bool isAsleep)
    {
        game.Play();
        // Lets the save of the start finish, so that the change of gold below is the only thing
        // the server misses.
        game.WaitUntil(() => Initializer.Saves.PendingSave.IsCompleted);
        // From now on connections are aborted, which the game notices at once, unlike a response
        // that never comes.
        game.StopServer();
        game.Session.Features.Currencies.Gold = 777;
        if (isAsleep)
            // After a minute the player would be asked which save is the right one.
            game.SleepFor(TimeSpan.FromSeconds(50));
        else
            game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.WaitUntil(() => game.Popup is not null);
        // Escape must neither dismiss the error nor open a second popup on top of it.
        game.Stage.PressKey(Key.Escape);
        Assert.Single(game.UI.FindDescendants<PopupUI>(onlyActive: true));

        // The server starts with the same folder, so it still knows the account.
        game.StartServer();
        game.Answer();
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
    }

    [Fact]
    public void A_program_that_was_blocked_for_seconds_continues_without_contacting_the_server()
    {
        game.Play();
        game.StopServer();
        // A single frame of 7 seconds, marked as awake, stands for a blocked program rather than a
        // sleeping computer. As the server is stopped, a new synchronisation would interrupt the
        // game.
        game.Stage.Stage.RunFrame([], 7, wasAwake: true);
        Assert.True(game.IsPlaying);
    }

    [Fact]
    public void A_local_server_that_has_lost_its_data_gets_the_account_and_the_save_back()
    {
        game.Play();
        var account = Initializer.UserId;
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());
        // Only the server's folder is deleted. The account and the save remain in the player's
        // folder, and RestoreAccount brings the account back under the same ID.
        game.LoseServerData();

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal((account, 777), (Initializer.UserId, game.Session.Features.Currencies.Gold));
    }

    [Fact]
    public void A_player_whose_account_is_unknown_to_a_remote_server_can_keep_the_save_in_a_new_account()
    {
        // Leaves RestoreAccount null, so the game can't recreate the account by itself and has to
        // ask.
        game.HasOwnServer = false;
        game.Play();
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());
        game.LoseServerData();

        game.Reopen();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_ACCOUNT_UNKNOWN), game.Popup!.ViewModel.TitleText);
        // The popup names the time of the save. The test hasn't moved the clock since then, so
        // that is still the current time.
        Assert.Contains(Stringonicer.MakeFancyDateTimeString(game.Clock.Now.ToLocalTime()), game.Popup!.ViewModel.PopupText);
        game.Answer(1);
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
        game.Stage.Run(game.Session.Save());

        // A second start without a question shows that the new account is stored and that the
        // server knows it.
        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
    }

    /// <param name="isTakenAlong">If false, the player has started a new game meanwhile. It could get lost, so the player is asked.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_save_that_moved_to_a_new_account_returns_to_the_old_one_once_the_server_knows_it_again(bool isTakenAlong)
    {
        game.HasOwnServer = false;
        game.Play();
        game.Stage.Run(game.Session.Save());
        var account = (Initializer.Account.ID, Initializer.Account.Pin);
        // Without a local save there is nothing to take along, so the new account begins a new
        // game.
        if (!isTakenAlong)
            game.Stage.Run(Initializer.Saves.DeleteLocalSaveGame());
        // The server starts with a folder that doesn't contain the account, and keeps the old
        // folder untouched for later.
        game.ServeFrom("mistyped");
        game.Reopen();
        game.WaitUntil(() => game.Popup is not null);
        game.Answer(1);
        game.WaitUntilPlaying();
        Assert.NotEqual(account, (Initializer.Account.ID, Initializer.Account.Pin));
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());

        game.ServeFrom("server");
        game.Reopen();
        // Either outcome ends the wait, because only one of the two cases leads to a question.
        game.WaitUntil(() => game.Popup is not null || game.IsPlaying);
        Assert.Equal(isTakenAlong, game.Popup is null);
        if (!isTakenAlong)
            return;
        Assert.Equal((account, 777), ((Initializer.Account.ID, Initializer.Account.Pin), game.Session.Features.Currencies.Gold));
        game.Stage.Run(Initializer.Saves.PendingSave);
        // Asks the server itself, because the gold in the running game could come from the local
        // file alone.
        Assert.Equal(777, game.Stage.Run(Initializer.Backend.LoadGameData()).Data!.Currency.Gold);
    }

    /// <summary>
    /// The first value lists parts of file paths, separated by spaces. If the save file is spared,
    /// the gold of 777 survives the loss of the account files. If it is damaged as well, or
    /// device.key is, the player starts again with the initial gold.
    /// </summary>
    [Theory]
    [InlineData("ProfileInfo.dat preferences.json", LC.POPUP_TITLE_ACCOUNT_LOST, true)]
    [InlineData("ProfileInfo.dat preferences.json .sav", LC.POPUP_TITLE_SAVE_LOST, false)]
    [InlineData("device.key", LC.POPUP_TITLE_SAVE_LOST, false)]
    public void Damaged_account_files_never_lead_to_a_new_account_without_a_question(string broken, string title, bool isSaveKept)
    {
        game.HasOwnServer = false;
        game.Play();
        var initialGold = game.Session.Features.Currencies.Gold;
        game.Session.Features.Currencies.Gold = 777;
        game.Stage.Run(game.Session.Save());
        // The files keep their names and lose only their content, so the game finds them but can't
        // use them.
        foreach (var file in Directory.GetFiles(game.DataFolder).Where(file => broken.Split(' ').Any(file.Contains)))
            File.WriteAllBytes(file, new byte[32]);

        game.Reopen();
        game.WaitUntil(() => game.Popup is not null);
        Assert.Equal(Localizer.L(title), game.Popup!.ViewModel.TitleText);
        game.Answer(1);
        game.WaitUntilPlaying();
        Assert.Equal(isSaveKept ? 777 : initialGold, game.Session.Features.Currencies.Gold);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Progress_made_while_the_time_is_being_synchronised_is_kept(bool isClosing)
    {
        game.Play();
        game.ForcedStatuses["GET /time"] = 500;
        game.MinimiseFor(TimeSpan.FromMinutes(1));
        game.Stage.PressKey(Key.Shift);
        // The request for the time hasn't succeeded yet, so this change falls into the gap between
        // the return and the end of the synchronisation.
        game.Session.Features.Currencies.Gold = 777;
        game.WaitUntil(() => game.Popup is not null);
        game.ForcedStatuses.Clear();
        // Closing has to write the change to the save although the error is open. Retrying has to
        // go on with the session in memory instead of loading an older save over it.
        if (isClosing)
        {
            game.Stage.SendInput(new CloseRequested());
            game.WaitUntil(() => !game.Stage.Stage.IsRunning);
            game.Reopen();
        }
        else
        {
            game.Answer();
        }
        game.WaitUntilPlaying();
        Assert.Equal(777, game.Session.Features.Currencies.Gold);
    }

    [Fact]
    public void Playing_without_the_server_causes_no_save_conflict_at_the_next_start()
    {
        game.Play();
        game.Session.Features.Currencies.Gold = 222;
        game.Stage.Run(game.Session.Save());
        // The server keeps 222 while the local file gets 111, 61 seconds later. The status stays
        // forced after the restart.
        game.ForcedStatuses["POST /client-data"] = 500;
        game.Clock.Advance(TimeSpan.FromSeconds(61));
        game.Session.Features.Currencies.Gold = 111;
        game.Stage.Run(game.Session.Save());

        game.Reopen();
        game.WaitUntilPlaying();
        // The later save wins without a question, although it contains less gold.
        Assert.Equal(111, game.Session.Features.Currencies.Gold);
    }

    [Fact]
    public void Startup_is_cancelled_when_its_window_is_destroyed()
    {
        game.Open();
        InitializationStep? lastStep = null;
        // Destroys the window in the middle of the startup and notes the step reached. The delay
        // gives the startup a point at which it can notice the cancellation.
        game.Initializer.StartGame = async () =>
        {
            game.UI.Destroy();
            lastStep = game.Initializer.InitializationStep;
            await MainLoop.Current.RealDelay(.1, default);
        };
        game.WaitUntil(() => lastStep is not null);
        game.Stage.Wait(1);
        // A startup that went on regardless would have moved to another step by now.
        Assert.Same(lastStep, game.Initializer.InitializationStep);
    }

    [Fact]
    public void Closing_the_window_saves()
    {
        game.Play();
        game.Stage.PressKey(Key.Shift);
        game.Session.Features.Currencies.Gold = 42;
        // A second request, as from an impatient click, must not cut short the save that the first
        // one has started.
        game.Stage.SendInput(new CloseRequested(), new CloseRequested());
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(42, game.Session.Features.Currencies.Gold);
    }

    /// <summary>An animation or a request may finish only then.</summary>
    [Fact]
    public void A_save_that_is_requested_while_the_window_closes_is_completed_first()
    {
        game.Play();
        // The check for progress on other computers is pending, too.
        game.ForcedStatuses["GET /client-data"] = 0;
        game.Stage.PressKey(Key.Shift);
        game.Stage.SendInput(new CloseRequested());
        // Changed after the request to close, so a save made at that moment alone may not contain
        // it.
        game.Session.Features.Currencies.Gold = 42;
        var lateSave = game.Session.Save();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
        // The window may stop only once this save is done, even though the server leaves the other
        // request unanswered.
        Assert.True(lateSave.IsCompletedSuccessfully);

        game.ForcedStatuses.Clear();
        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(42, game.Session.Features.Currencies.Gold);
    }

    /// <summary>For example, because the disk was asleep or the computer is busy.</summary>
    [Fact]
    public void The_window_closes_only_after_a_slow_disk_has_written_the_save()
    {
        using var isWritable = new ManualResetEventSlim();
        game.Play();
        game.Stage.PressKey(Key.Shift);
        game.Session.Features.Currencies.Gold = 42;
        // The folder does one thing at a time, so this delays the save.
        var pendingRead = game.UI.ViewModel.Dependencies.Folder.ReadAsync("preferences.json", content =>
        {
            // Blocks the folder's queue until the test sets the event below.
            isWritable.Wait();
            return content;
        });
        game.Stage.SendInput(new CloseRequested());
        game.Clock.Advance(TimeSpan.FromSeconds(4));
        game.Stage.Wait(1);
        // After 4 seconds the window still waits, because giving up on the disk would lose the
        // save.
        Assert.True(game.Stage.Stage.IsRunning);
        isWritable.Set();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
        Assert.True(pendingRead.IsCompleted);

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(42, game.Session.Features.Currencies.Gold);
    }

    [Fact]
    public void A_server_that_does_not_respond_delays_neither_closing_the_window_nor_saving_to_the_file()
    {
        game.Play();
        // Matches all POST requests and leaves them without a response.
        game.ForcedStatuses["POST*"] = 0;
        var unanswered = game.Session.Save();
        // The save above has started with the old amount, so the new one must reach the file
        // through the save on closing.
        game.Session.Features.Currencies.Gold = 42;
        Brindlefog.Game.Quit();
        game.Stage.Wait(1);
        // The wait for the server is limited by the clock of the game, so moving it is enough to
        // let the window close.
        game.Clock.Advance(TimeSpan.FromSeconds(3));
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
        // The save that waits for the server is abandoned, and yet the next start finds the gold
        // in the local file.
        Assert.False(unanswered.IsCompletedSuccessfully);

        game.ForcedStatuses.Clear();
        game.Reopen();
        game.WaitUntilPlaying();
        Assert.Equal(42, game.Session.Features.Currencies.Gold);
    }
}
