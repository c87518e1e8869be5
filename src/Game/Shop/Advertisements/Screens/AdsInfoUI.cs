namespace Brindlefog;

/// <summary>
/// The running boosts, above all screens: below the currency bar on the map, beside the title of other screens, and below the player's
/// bar in a fight.
/// </summary>
public sealed partial class AdsInfoUI : View<AdsInfoUI.VM>
{
    /// <summary>Distance from one charm to the next, with enough room and with too little.</summary>
    const float WideStep = 98, NarrowStep = 40;

    const float CharmWidth = 92, ButtonWidth = RoundButton.Small, Between = 12;

    /// <summary>Space for the buttons of the settings and the achievements at the edge of the map.</summary>
    const float BesideOthers = 278;

    /// <summary>Margins in a fight, where the charms hang between the back button and the clock, or the picture beside it.</summary>
    const float BesideWayBack = 120, BesideClock = 128, BesideFace = 262;

    readonly Row charms = new();
    readonly ListView<AdsInfoItemUI, AdsInfoItemUI.VM> adsBonusList = new(() => new());
    readonly RoundButton menuButton;
    Views? views;
    TopBar? topBar;
    bool isElsewhere, isHome, hasFaces;

    public AdsInfoUI()
    {
        Layer = Layers.CurrencyBar;
        charms.Add(adsBonusList);
        Children = [charms, menuButton = new RoundButton(ButtonColor.Blue, "play-video", () => ViewModel.ShowBonusUI(), RoundButton.Small) { Sound = ButtonSFX.SoundType.Open }];
        charms.PinnedTo = menuButton.PinnedTo = Anchors.TopLeft;
        Observe(vm => adsBonusList.Setup(vm.ButtonViewModels));
    }

    protected override void OnCreated()
    {
        views = FindAncestor<Views>();
        views?.OnTopChanged += OnScreenChanged;
        isElsewhere = true;
    }

    protected override void OnDestroyed() => views?.OnTopChanged -= OnScreenChanged;

    protected override void OnUpdate()
    {
        if (isElsewhere)
            FindHead();
        Place();
    }

    void OnScreenChanged(ViewModel _) => isElsewhere = true;

    /// <summary>Finds the title bar of the visible screen, where the charms have their place.</summary>
    void FindHead()
    {
        isElsewhere = false;
        var screens = views?.Children ?? [];
        View? screen = null;
        for (var i = screens.Count - 1; i >= 0 && screen is null; i--)
            screen = screens[i] is View { IsOverlay: false, Visibility: VisibilityState.Visible } shown ? shown : null;
        isHome = screen is MapUI;
        hasFaces = screen is Battlefield { ViewModel.PlayerBattleProfiles: not null };
        topBar?.IsFreeSpaceUsed = false;
        topBar = screen is AdsBonusUI ? null : screen?.FindDescendants<TopBar>().FirstOrDefault();
    }

    /// <summary>If there is too little room, the charms overlap or are hidden.</summary>
    void Place()
    {
        var count = 0;
        var boosts = adsBonusList.Entries;
        for (var i = 0; i < boosts.Count; i++)
            count += boosts[i].Active ? 1 : 0;
        var isFight = !ViewModel.ShowMenuButton;
        var (left, free) = isFight ? (BesideWayBack, Width / 2 - BesideWayBack - (hasFaces ? BesideFace : BesideClock))
            : isHome ? (0, float.PositiveInfinity)
            : topBar?.FreeSpace ?? default;
        var hasButton = !isFight && free >= ButtonWidth;
        var beside = hasButton ? ButtonWidth + Between : 0;
        var step = count > 1 ? Math.Clamp((free - beside - CharmWidth) / (count - 1), NarrowStep, WideStep) : WideStep;
        var width = CharmWidth + (count - 1) * step;
        if (isHome && !isFight)
            left = Width - BesideOthers - beside - (count > 0 ? width : 0);

        for (var i = 0; i < boosts.Count; i++)
            boosts[i].ShowsTime = step >= CharmWidth;

        menuButton.Active = ViewModel.IsVisible && hasButton;
        charms.Active = ViewModel.IsVisible && count > 0 && beside + width <= free;
        charms.Gap = step - CharmWidth;
        topBar?.IsFreeSpaceUsed = charms.Active && !isFight;
        menuButton.Position = new(left, isHome ? -124 : -32);
        charms.Position = isFight ? new(left, -84) : new(left + beside, isHome ? -118 : -18);
    }
}
