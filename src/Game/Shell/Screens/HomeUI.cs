/*
 * Builds the home screen from the fog, the logo, a ribbon with the player's name and two buttons.
 * The buttons call the view model, which navigates to the settings or to a question about
 * quitting. Game.Quit runs from the first button of that question, not from Close itself.
 */
namespace Brindlefog;

/// <summary>Where the player arrives.</summary>
public sealed class HomeUI : View<HomeUI.VM>
{
    readonly Ribbon name;

    public HomeUI()
    {
        // Later children lie in front of earlier ones, so the fog has to come first.
        Children =
        [
            new FogSea(),
            new GameTitle(),
            (name = new Ribbon("") { PinnedTo = Anchors.Bottom, Position = new(0, 40) }),
            new PillowButton(PillowColor.Grey, LC.POPUP_BUTTON_QUIT, () => ViewModel.Close())
            {
                PinnedTo = Anchors.BottomLeft, Position = new(40, 36), MinSize = new(224, 0), Sound = ButtonSFX.SoundType.Close,
            },
            new PillowButton(PillowColor.Grey, LC.POPUP_SETTINGS_TITLE, () => ViewModel.OpenSettings())
            {
                PinnedTo = Anchors.BottomRight, Position = new(-40, 36), MinSize = new(224, 0), Sound = ButtonSFX.SoundType.Open,
            },
        ];
        // The ribbon is built with an empty text, because the constructor runs before there is a
        // view model to ask.
        Follow(vm => name.Text = vm.PlayerName);
    }

    /// <summary>
    /// In the question that Close opens, staying, the corner button and the back key share one
    /// action: navigating back.
    /// </summary>
    [VMView<HomeUI>]
    public sealed class VM(PublicProfileData profile, SettingsUI.VM settings, SoundManager sound, IViews views)
        : ViewModel
    {
        public string PlayerName => profile.DisplayName;

        public override void Resume() => sound.CrossFadeToMenuMusic();

        public void OpenSettings() => views.NavigateTo(settings);

        /// <summary>Asks before it leaves.</summary>
        public override void Close() => views.NavigateTo(new PopupUI.VM(
            Localizer.L(LC.POPUP_TITLE_QUIT),
            Localizer.L(LC.POPUP_BODY_QUIT),
            [
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_QUIT), Game.Quit, ButtonSFX.SoundType.Cancel),
                new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_STAY), views.NavigateBack),
            ],
            showCloseBtn: true, views.NavigateBack));
    }
}
