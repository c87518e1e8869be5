namespace Brindlefog.Tests;

[Collection(TextsFixture.Name)]
public sealed class SettingsScreenTests : IDisposable
{
    readonly TestSession game = new();

    public SettingsScreenTests()
    {
        game.Play();
        game.Click<HomeUI>(LC.POPUP_SETTINGS_TITLE);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Another_language_is_asked_for_and_starts_the_game_again(bool isAutoSaving)
    {
        if (!isAutoSaving)
            game.Run.DisableAutoSave();
        Choose(2, 0);
        game.Answer(0);
        Assert.Equal("en", game.Run.Settings.Language);

        Choose(2, 0);
        game.Answer(1);
        game.WaitUntil(() => !game.IsPlaying);
        game.WaitUntilPlaying();
        Assert.Equal("de", game.Run.Settings.Language);
        Assert.Equal("Einstellungen", Localizer.L(LC.POPUP_SETTINGS_TITLE));

        game.TakeRequests();
        game.Stage.Run(game.Run.Save());
        Assert.Contains("POST /client-data", game.TakeRequests());
    }

    [Fact]
    public void The_window_follows_the_choice_and_the_choice_follows_the_window()
    {
        Choose(0, 1);
        Assert.Equal(WindowMode.Borderless, game.Stage.Window.Mode);
        Choose(0, 3);
        Choose(1, 8);
        Assert.Equal((1280, 720), (game.Stage.Window.Size.Width, game.Stage.Window.Size.Height));

        game.Stage.PressKey(Key.Escape);
        game.Stage.Wait(1);
        game.Stage.Window.Resize(1920, 1080);
        game.Click<HomeUI>(LC.POPUP_SETTINGS_TITLE);
        Assert.Equal("1920 × 1080", game.UI.FindBelow<ChoiceBox>().ElementAt(1).Chosen);
    }

    [Fact]
    public void A_deleted_account_is_gone_with_its_game_and_the_next_start_makes_a_new_one()
    {
        var account = game.Initializer.UserId!;
        game.Broken[$"DELETE /users/{account}"] = 500;
        game.Click<SettingsUI>(LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT);
        game.Stage.Click(game.Popup!.FindBelow<PopupButtonUI>().Last());
        game.Stage.Wait(2);
        Assert.Equal(Localizer.L(LC.POPUP_TITLE_DELETE_ACCOUNT), game.Popup!.ViewModel.TitleText);
        game.Answer(1);
        game.WaitUntil(() => game.Popup?.ViewModel.TitleText == Localizer.L(LC.POPUP_TITLE_DELETE_ACCOUNT_ERROR));
        game.Answer();
        Assert.Equal(account, game.Initializer.UserId);

        game.Broken.Clear();
        game.Click<SettingsUI>(LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT);
        game.Stage.Wait(2);
        game.Answer(1);
        game.WaitUntil(() => game.Popup?.ViewModel.TitleText == Localizer.L(LC.POPUP_TITLE_GOODBYE));
        game.GoAwayFor(TimeSpan.FromHours(1));
        game.Answer();
        game.WaitUntil(() => !game.Stage.Stage.IsRunning);
        Assert.Empty(Directory.GetFiles(game.DataFolder, "*.sav"));

        game.Reopen();
        game.WaitUntilPlaying();
        Assert.NotEqual(account, game.Initializer.UserId);
    }

    /// <summary>Opens a list and clicks on one of its entries.</summary>
    void Choose(int box, int option)
    {
        var dropDown = game.UI.FindBelow<ChoiceBox>().ElementAt(box);
        game.Stage.Click(dropDown);
        game.Stage.Click(dropDown.FindBelow<Button>().ElementAt(option));
        game.Stage.Wait(.5);
    }
}
