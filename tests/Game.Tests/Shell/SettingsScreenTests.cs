/*
 * Operates the settings screen as a player would and checks the effects on the language, the
 * window and the account. The constructor starts the game and opens the screen, so tests begin
 * with it in view, except that the resolution test builds its own Settings from a config and a
 * headless window. Choose finds a list by the position of its Setting value, so the enum must keep
 * the order of the screen.
 */
namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class SettingsScreenTests : IDisposable
{
    readonly TestSession game = new();

    /// <summary>The settings with a list, in their order on the screen.</summary>
    enum Setting { Language, Resolution, ScreenMode }

    public SettingsScreenTests()
    {
        game.Play();
        OpenSettings();
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Changing_the_language_asks_for_confirmation_and_restarts_the_game(bool isAutoSaving)
    {
        if (!isAutoSaving)
            game.Session.DisableAutoSave();
        Choose(Setting.Language, "Deutsch");
        // Answer 0 declines, so the language stays English; answer 1 below confirms.
        game.Answer(0);
        Assert.Equal("en", game.Session.Settings.Language);

        Choose(Setting.Language, "Deutsch");
        game.Answer(1);
        // Waits for the old session to end first, since waiting only for a playing game could
        // succeed before the restart has begun.
        game.WaitUntil(() => !game.IsPlaying);
        game.WaitUntilPlaying();
        Assert.Equal("de", game.Session.Settings.Language);
        Assert.Equal("Einstellungen", Localizer.L(LC.POPUP_SETTINGS_TITLE));

        // Drops the requests recorded so far, so that the save found below is the one made after
        // the restart.
        game.TakeRequests();
        game.Stage.Run(game.Session.Save());
        Assert.Contains("POST /client-data", game.TakeRequests());
    }

    [Fact]
    public void The_window_follows_the_settings_and_the_settings_follow_the_window()
    {
        Choose(Setting.ScreenMode, "Borderless");
        Assert.Equal(WindowMode.Borderless, game.Stage.Window.Mode);
        Choose(Setting.ScreenMode, "Window");
        Choose(Setting.Resolution, "1280 × 720");
        Assert.Equal((1280, 720), (game.Stage.Window.Size.Width, game.Stage.Window.Size.Height));

        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
        // The window changes while the screen is closed, so the list must take its selection from
        // the window when it opens.
        game.Stage.Window.Resize(1920, 1080);
        OpenSettings();
        Assert.Equal("1920 × 1080", game.UI.FindDescendants<ChoiceBox>().ElementAt((int)Setting.Resolution).SelectedOption);
    }

    [Fact]
    public void Only_resolutions_that_fit_the_screen_in_full_screen_or_in_a_window_are_offered()
    {
        using var sounds = new SoundPlayer("", isAudible: false);
        var window = new HeadlessWindow { Resolutions = [new(1920, 1080), new(1280, 720)] };
        var config = JsonSerializer.Default.Deserialize<SettingsConfig>("""
            {"resolutions": [
                {"width": 2560, "height": 1440}, {"width": 1920, "height": 1080}, {"width": 1440, "height": 1080}, {"width": 1600, "height": 900}
            ]}
            """)!;
        // 2560 × 1440 is larger than the screen. 1920 × 1080 is one of its full screen modes. 1600
        // × 900 is no mode but fits as a window. 1440 × 1080 is no mode either and, being as high
        // as the screen, leaves no room for a window. 1280 × 720 is a mode but missing in the
        // config, so it is not offered.
        var offered = new Settings(config, new SettingsData(), new SoundManager(sounds), window).SupportedResolutions;
        Assert.Equal([new(1920, 1080), new(1600, 900)], offered);
    }

    [Fact]
    public void Deleting_the_account_also_deletes_the_save_and_the_next_start_creates_a_new_account()
    {
        var account = game.Initializer.UserId!;
        game.ForcedStatuses[$"DELETE /users/{account}"] = 500;
        game.Click<SettingsUI>(LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT);
        // A click as soon as the question appears must not count: two seconds later the same
        // question is still open. That is why the second attempt also waits before it answers.
        game.Stage.Click(game.Popup!.FindDescendants<PopupButtonUI>().Last());
        game.Stage.Wait(2);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_DELETE_ACCOUNT), game.Popup!.ViewModel.TitleText);
        game.Answer(1);
        // The forced status 500 makes the deletion fail, and the player must keep the account.
        game.WaitUntil(() => game.Popup?.ViewModel.TitleText == Localizer.L(LC.POPUP_TITLE_DELETE_ACCOUNT_ERROR));
        game.Answer();
        Assert.Equal(account, game.Initializer.UserId);

        game.ForcedStatuses.Clear();
        game.Click<SettingsUI>(LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT);
        game.Stage.Wait(2);
        game.Answer(1);
        game.WaitUntil(() => game.Popup?.ViewModel.TitleText == Localizer.L(LC.POPUP_TITLE_GOODBYE));
        // A long break during the farewell must not keep the game from closing after the answer.
        game.MinimiseFor(TimeSpan.FromHours(1));
        game.Answer();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
        Assert.Empty(Directory.GetFiles(game.DataFolder, "*.sav"));

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.NotEqual(account, game.Initializer.UserId);
    }

    /// <summary>After a computer has slept during the deletion, the game logs in again while it says goodbye.</summary>
    [Fact]
    public void No_question_about_the_missing_account_replaces_the_farewell_after_its_deletion()
    {
        game.ForcedStatuses["POST /users/login"] = 401;
        game.SleepFor(TimeSpan.FromHours(1));
        game.UI.ViewModel.ShowAccountDeleted();
        game.WaitUntil(() => game.TakeRequests().Contains("POST /users/login"));
        // Nothing visible should happen here, so there is no condition to wait for. Half a second
        // of real time lets the answer to the login arrive and be handled.
        game.Stage.Run(Task.Delay(500, TestContext.Current.CancellationToken));
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_GOODBYE), game.Popup!.ViewModel.TitleText);
        game.Answer();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
    }

    void OpenSettings()
    {
        game.Stage.Wait(1);
        game.Stage.Click(game.UI.FindDescendants<MapUI>().Single().FindDescendants<RoundButton>().First(button => button.Name == "Settings"));
        game.Stage.Wait(1);
    }

    /// <summary>Opens the list of a setting and clicks on one of its options.</summary>
    void Choose(Setting setting, string option)
    {
        var dropDown = game.UI.FindDescendants<ChoiceBox>().ElementAt((int)setting);
        game.Stage.Click(dropDown);
        // Searched only after the click that opens the list. Single also fails the test if two
        // options carry the same text.
        game.Stage.Click(dropDown.FindDescendants<Button>().Single(button => button.FindDescendants<Label>().Any(label => label.Text == option)));
        game.Stage.Wait(.5);
    }
}
