namespace Brindlefog;

public sealed partial class SettingsUI : Popup<SettingsUI.VM>
{
    const float ColumnWidth = 540;

    readonly VolumeSliderUI music = new(LC.POPUP_SETTINGS_SETTING_MUSIC) { Width = ColumnWidth };
    readonly VolumeSliderUI sfx = new(LC.POPUP_SETTINGS_SETTING_SOUND) { Width = ColumnWidth };
    readonly ChoiceBox language = new();
    readonly ChoiceBox screenMode = new();
    readonly ChoiceBox resolution = new();
    readonly PillowButton deleteAccount;
    readonly DynamicFont info;

    public SettingsUI() : base(LC.POPUP_SETTINGS_TITLE)
    {
        Content = new Column(36)
        {
            // Out of the lantern's way.
            Padding = new(40, 16, 40, 0),
            Children =
            [
                new Grid(2, 40)
                {
                    Children =
                    [
                        music,
                        sfx,
                        Choice(LC.POPUP_SETTINGS_SETTING_SCREENMODE, screenMode),
                        Choice(LC.POPUP_SETTINGS_SETTING_RESOLUTION, resolution),
                        Choice(LC.POPUP_SETTINGS_SETTING_LANGUAGE, language),
                        Captioned(new Label(" "), deleteAccount = Button(PillowColor.Red, LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT, () => ViewModel.DeleteAccount())),
                    ],
                },
                new Row(16)
                {
                    Children =
                    [
                        new LinkButton(LC.POPUP_SETTINGS_SUPPORT, LC.POPUP_SETTINGS_SUPPORT_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_TOS, LC.POPUP_SETTINGS_TOS_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_DATA_PRIVACY, LC.POPUP_SETTINGS_DATA_PRIVACY_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_IMPRINT, LC.POPUP_SETTINGS_IMPRINT_LINK),
                        Button(PillowColor.Grey, LC.POPUP_SETTINGS_BUTTON_CREDITS, () => ViewModel.OpenCredits()),
                    ],
                },
                (info = new DynamicFont(FontStyle.DescriptionLight) { FontSize = Measures.SmallestText }),
            ],
        };
        music.Changed = volume => ViewModel.MusicVolume = volume;
        sfx.Changed = volume => ViewModel.SfxVolume = volume;
        language.Changed = index => ViewModel.SelectLanguageIndex(index);
        screenMode.Changed = index => ViewModel.SelectScreenModeIndex(index);
        resolution.Changed = index => ViewModel.SelectResolutionIndex(index);

        Follow(vm => music.Volume = vm.MusicVolume);
        Follow(vm => sfx.Volume = vm.SfxVolume);
        Follow(vm => Offer(language, vm.LanguageOptions, vm.SelectedLanguageIndex));
        Follow(vm => Offer(screenMode, vm.ScreenModeOptions, vm.SelectedScreenModeIndex));
        Follow(vm =>
        {
            Offer(resolution, vm.ResolutionOptions, vm.SelectedResolutionIndex);
            resolution.IsEnabled = vm.CanChooseResolution;
        });
        Follow(vm => deleteAccount.Active = vm.ShouldShowDeleteAccount);
        Follow(vm => info.Text = vm.Info);
    }

    protected override void OnActivated() => Stage!.Resized += FollowWindow;

    protected override void OnDeactivated() => Stage!.Resized -= FollowWindow;

    static void Offer(ChoiceBox box, IReadOnlyList<string> options, int chosen)
    {
        box.Options = options;
        box.SetSilently(chosen);
    }

    static Column Choice(string key, ChoiceBox box) => Captioned(new DynamicFont(FontStyle.Description, key), box);

    static Column Captioned(Label caption, Node control) => new(8) { Width = ColumnWidth, Align = Alignment.Stretch, Children = [caption, control] };

    static PillowButton Button(PillowColor color, string key, Action? clicked = null) =>
        new(color, key, clicked) { TextSize = LinkButton.FontSize, MinSize = LinkButton.LeastSize };

    void FollowWindow() => ViewModel.FollowWindow();
}
