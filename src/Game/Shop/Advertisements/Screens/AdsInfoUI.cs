namespace Brindlefog;

/// <summary>
/// The running boosts, above all screens: below the currency bar on the map, beside the title of other screens, and below the player's
/// bar in a fight.
/// </summary>
public sealed partial class AdsInfoUI : View<AdsInfoUI.VM>
{
    /// <summary>Distance from one charm to the next, with enough space and with too little.</summary>
    const float WideStep = 98, NarrowStep = 40;

    const float CharmWidth = 92, ButtonWidth = RoundButton.Small, ButtonGap = 12;

    /// <summary>Space for the buttons of the settings and the achievements at the edge of the map.</summary>
    const float MapButtonSpace = 278;

    /// <summary>Margins in a fight, where the charms hang between the back button and the clock, or the picture beside it.</summary>
    const float BackButtonSpace = 120, ClockSpace = 128, PlayerPictureSpace = 262;

    readonly Row charms = new();
    readonly ListView<AdsInfoItemUI, AdsInfoItemUI.VM> adsBonusList = new(() => new());
    readonly RoundButton menuButton;
    Views? views;
    TopBar? topBar;
    bool hasScreenChanged, isHome, hasPlayerPictures;

    public AdsInfoUI()
    {
        Layer = Layers.CurrencyBar;
        charms.Add(adsBonusList);
        menuButton = new RoundButton(ButtonColor.Blue, "play-video", () => ViewModel.ShowBonusUI(), RoundButton.Small) { Sound = ButtonSFX.SoundType.Open };
        Children = [charms, menuButton];
        charms.PinnedTo = menuButton.PinnedTo = Anchors.TopLeft;
        Observe(vm => adsBonusList.Setup(vm.ButtonViewModels));
    }

    protected override void OnCreated()
    {
        views = FindAncestor<Views>();
        views?.OnTopChanged += OnScreenChanged;
        hasScreenChanged = true;
    }

    protected override void OnDestroyed() => views?.OnTopChanged -= OnScreenChanged;

    protected override void OnUpdate()
    {
        if (hasScreenChanged)
            InspectScreen();
        PlaceCharms();
    }

    void OnScreenChanged(ViewModel _) => hasScreenChanged = true;

    /// <summary>Finds out what kind of screen is visible, and whether it has a title beside which the charms can hang.</summary>
    void InspectScreen()
    {
        hasScreenChanged = false;
        var screens = views?.Children ?? [];
        View? screen = null;
        for (var i = screens.Count - 1; i >= 0 && screen is null; i--)
            screen = screens[i] is View { IsOverlay: false, Visibility: VisibilityState.Visible } visible ? visible : null;
        isHome = screen is MapUI;
        hasPlayerPictures = screen is Battlefield { ViewModel.PlayerBattleProfiles: not null };
        topBar?.IsFreeSpaceUsed = false;
        // The screen with all boosts shows their time itself.
        topBar = screen is AdsBonusUI ? null : screen?.FindDescendants<TopBar>().FirstOrDefault();
    }

    /// <summary>If there is too little space, the charms overlap or are hidden.</summary>
    void PlaceCharms()
    {
        var count = 0;
        var boosts = adsBonusList.Entries;
        for (var i = 0; i < boosts.Count; i++)
            count += boosts[i].Active ? 1 : 0;
        var isFight = !ViewModel.ShowMenuButton;
        var (left, freeSpace) = isFight ? (BackButtonSpace, Width / 2 - BackButtonSpace - (hasPlayerPictures ? PlayerPictureSpace : ClockSpace))
            : isHome ? (0, float.PositiveInfinity)
            : topBar?.FreeSpace ?? default;
        var hasButton = !isFight && freeSpace >= ButtonWidth;
        var buttonSpace = hasButton ? ButtonWidth + ButtonGap : 0;
        var step = count > 1 ? Math.Clamp((freeSpace - buttonSpace - CharmWidth) / (count - 1), NarrowStep, WideStep) : WideStep;
        var width = CharmWidth + (count - 1) * step;
        if (isHome && !isFight)
            left = Width - MapButtonSpace - buttonSpace - (count > 0 ? width : 0);

        for (var i = 0; i < boosts.Count; i++)
            boosts[i].ShowsTime = step >= CharmWidth;

        menuButton.Active = ViewModel.IsVisible && hasButton;
        charms.Active = ViewModel.IsVisible && count > 0 && buttonSpace + width <= freeSpace;
        charms.Gap = step - CharmWidth;
        topBar?.IsFreeSpaceUsed = charms.Active && !isFight;
        menuButton.Position = new(left, isHome ? -124 : -32);
        charms.Position = isFight ? new(left, -84) : new(left + buttonSpace, isHome ? -118 : -18);
    }
}
