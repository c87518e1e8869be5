/*
 * Lays out the settings popup and ties its controls to the view model in both directions. The
 * Changed callbacks pass the player's input on, and the observers bring the resulting values back
 * into the controls, including corrections such as a declined language. While the popup is active
 * it also listens to the size of the stage, because the player can resize the window behind it.
 */
namespace Brindlefog;

public sealed partial class SettingsUI : Popup<SettingsUI.VM>
{
    /// <summary>
    /// Two wide buttons and the gap between them fill a row: (1180 - 34) / 2 = 573 for each.
    /// </summary>
    const float ContentWidth = 1180, ColumnGap = 34;

    /// <summary>
    /// A slider, the gap and a figure take 392 + 28 + 120 = 540. Two such pairs need 1080 of the
    /// 1144 that the padding for the lantern leaves, so a wider slider has 32 to spare at most.
    /// </summary>
    readonly VolumeSliderUI music = new(LC.POPUP_SETTINGS_SETTING_MUSIC) { Width = 392 };
    readonly VolumeSliderUI sfx = new(LC.POPUP_SETTINGS_SETTING_SOUND) { Width = 392 };
    readonly Performer conductor = new(Figures.Find("moanfred"), "cast");
    readonly Performer singer = new(Figures.Find("embrassa"), "cast");
    readonly ChoiceBox language = new();
    readonly ChoiceBox screenMode = new();
    readonly ChoiceBox resolution = new();
    /// <summary>
    /// These buttons are kept in fields because the observers below hide them when there is nothing
    /// behind them.
    /// </summary>
    readonly TextButton coupons;
    readonly OutlineButton appPrivacy, deleteAccount;
    readonly DynamicFont info;

    public SettingsUI() : base(LC.POPUP_SETTINGS_TITLE)
    {
        // The callbacks look up ViewModel when they are clicked. It is not set yet while this
        // constructor runs, so it must not be read here directly.
        Content = new Column(30)
        {
            Width = ContentWidth,
            Children =
            [
                new Row
                {
                    // Leaves space for the lantern.
                    Padding = new(36, 0, 0, 0),
                    Justify = Alignment.Stretch,
                    Children = [new Row(28) { Children = [music, conductor] }, new Row(28) { Children = [sfx, singer] }],
                },
                new Row(ColumnGap)
                {
                    Children =
                    [
                        CreateChoice(LC.POPUP_SETTINGS_SETTING_LANGUAGE, language),
                        CreateChoice(LC.POPUP_SETTINGS_SETTING_RESOLUTION, resolution),
                        CreateChoice(LC.POPUP_SETTINGS_SETTING_SCREENMODE, screenMode),
                    ],
                },
                new Row(ColumnGap)
                {
                    Justify = Alignment.Center,
                    Children =
                    [
                        CreateButton(LC.POPUP_SETTINGS_BUTTON_PROFILE, "portrait", () => ViewModel.GoToProfile()),
                        (coupons = CreateButton(LC.POPUP_SETTINGS_BUTTON_COUPONS, "gift", () => ViewModel.ShowCoupons())),
                    ],
                },
                new Row
                {
                    Justify = Alignment.Stretch,
                    Children =
                    [
                        new LinkButton(LC.POPUP_SETTINGS_SUPPORT, LC.POPUP_SETTINGS_SUPPORT_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_TOS, LC.POPUP_SETTINGS_TOS_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_DATA_PRIVACY, LC.POPUP_SETTINGS_DATA_PRIVACY_LINK),
                        new LinkButton(LC.POPUP_SETTINGS_BUTTON_IMPRINT, LC.POPUP_SETTINGS_IMPRINT_LINK),
                        new TextButton(ButtonColor.Grey, LC.POPUP_SETTINGS_BUTTON_CREDITS, () => ViewModel.OpenCredits())
                        {
                            TextSize = LinkButton.FontSize, MinSize = LinkButton.DefaultMinSize,
                        },
                    ],
                },
                new Row(16)
                {
                    Children =
                    [
                        (info = new DynamicFont(FontStyle.DescriptionLight)
                        {
                            FontSize = Metrics.MinTextSize, Color = Palette.Rim, Horizontal = HorizontalAlignment.Left, Grow = 1,
                        }),
                        (appPrivacy = new OutlineButton(LC.APP_PRIVACY, () => ViewModel.ShowAppPrivacy())),
                        (deleteAccount = new OutlineButton(LC.POPUP_SETTINGS_BUTTON_DELETE_ACCOUNT, () => ViewModel.DeleteAccount())),
                    ],
                },
            ],
        };
        // From here on, input goes to the view model. Volumes, screen mode and resolution take
        // effect at once, whereas a language leads to a question first.
        music.Changed = volume => ViewModel.MusicVolume = volume;
        sfx.Changed = volume => ViewModel.SfxVolume = volume;
        language.Changed = index => ViewModel.SelectLanguageIndex(index);
        screenMode.Changed = index => ViewModel.SelectScreenModeIndex(index);
        resolution.Changed = index => ViewModel.SelectResolutionIndex(index);

        // An observer runs again when a property it has read is announced. Music and sound have
        // one each, so moving one slider leaves the other pair alone.
        Observe(vm =>
        {
            music.Volume = vm.MusicVolume;
            // Any volume above 0 counts, even .01. Performer ignores a repeated value, so dragging
            // the slider does not restart the animation at every step.
            conductor.IsHeard = vm.MusicVolume > 0;
        });
        Observe(vm =>
        {
            sfx.Volume = vm.SfxVolume;
            singer.IsHeard = vm.SfxVolume > 0;
        });
        Observe(vm => SetOptions(language, vm.LanguageOptions, vm.SelectedLanguageIndex));
        Observe(vm => SetOptions(screenMode, vm.ScreenModeOptions, vm.SelectedScreenModeIndex));
        // Both statements belong in one observer: changing the screen mode announces
        // SelectedResolutionIndex but not CanChooseResolution, and the box would otherwise stay
        // enabled or disabled wrongly.
        Observe(vm =>
        {
            SetOptions(resolution, vm.ResolutionOptions, vm.SelectedResolutionIndex);
            resolution.IsEnabled = vm.CanChooseResolution;
        });
        Observe(vm => appPrivacy.Active = vm.ShouldShowAppPrivacy);
        // Also guards ShowCoupons, which relies on there being a screen to go to.
        Observe(vm => coupons.Active = vm.Coupons is not null);
        Observe(vm => deleteAccount.Active = vm.ShouldShowDeleteAccount);
        Observe(vm => info.Text = vm.Info);
    }

    /// <summary>
    /// Resizing can change both the resolution and the screen mode, so the boxes are read anew each
    /// time.
    /// </summary>
    protected override void OnActivated() => Stage!.Resized += ReadWindowState;

    /// <summary>
    /// Must mirror OnActivated. Otherwise the stage would go on calling a popup that is closed, and
    /// activating it again would subscribe it twice.
    /// </summary>
    protected override void OnDeactivated() => Stage!.Resized -= ReadWindowState;

    /// <summary>
    /// The options come first, because the index refers to the new list. The selection must not
    /// raise Changed: for a window size that isn't listed the index is 0, and reporting that as a
    /// choice would resize the window to the first resolution.
    /// </summary>
    static void SetOptions(ChoiceBox box, IReadOnlyList<string> options, int selected)
    {
        box.Options = options;
        box.SetWithoutNotify(selected);
    }

    /// <summary>Half as wide as the popup.</summary>
    static TextButton CreateButton(string key, string icon, Action clicked) =>
        new(ButtonColor.Blue, key, clicked) { Icon = icon, Width = (ContentWidth - ColumnGap) / 2 };

    /// <summary>
    /// All three choices grow by the same share, and stretching makes each box as wide as its
    /// column.
    /// </summary>
    static Column CreateChoice(string key, ChoiceBox box) =>
        new(8) { Grow = 1, Align = Alignment.Stretch, Children = [new DynamicFont(FontStyle.DescriptionLight, key), box] };

    /// <summary>
    /// A method and not a lambda, so that unsubscribing removes the same handler that was added.
    /// </summary>
    void ReadWindowState() => ViewModel.ReadWindowState();
}
