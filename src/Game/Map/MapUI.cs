/*
 * Lays out the valley with its houses, the quest panels and the edge buttons, and keeps them in
 * step with the view model. The constructor builds the nodes and registers the observers; Setup
 * then connects each house and panel to its entry in Buildings, and Show plays the unlock
 * animations. OnUpdate sets the window's frame rate, and OnDeactivated resets it.
 */
namespace Brindlefog;

/// <summary>The main screen: the valley with all houses, and buttons at the edges.</summary>
public sealed partial class MapUI : View<MapUI.VM>
{
    const int MaxWalkingMinions = 5;

    /// <summary>Frames per second while nothing but the valley moves, to save battery and keep the fan quiet.</summary>
    const double IdleFrameRate = 30;

    /// <summary>Makes the window follow the refresh rate of the display.</summary>
    const double DisplayFrameRate = 0;

    readonly Valley valley = new();
    readonly List<WalkingMinion> minions = [];
    readonly Dictionary<MapBuilding, MapBuildingButton> houses;
    readonly Dictionary<MapBuilding, QuestPanel> panels;
    readonly PlayerBadge playerBadge;
    readonly MapAlert achievementAlert;
    readonly OfferPanel offer;

    public MapUI()
    {
        // Each building becomes either a house or a panel. A new enum value becomes a house by
        // itself; one that needs a panel must be excluded here and added to panels.
        houses = Enum.GetValues<MapBuilding>().Where(building => building is not (MapBuilding.DailyQuest or MapBuilding.WeeklyQuest))
            .ToDictionary(building => building, building => new MapBuildingButton(building));
        valley.Add(houses.Values);
        panels = new()
        {
            [MapBuilding.DailyQuest] = new("quests-daily", LC.DAILYQUEST_TITLE, top: 156),
            [MapBuilding.WeeklyQuest] = new("quests-weekly", LC.WEEKLYQUEST_TITLE, top: 268),
        };
        // The click handlers are lambdas, so ViewModel is read at the click and not while the
        // constructor runs, before Setup.
        Children =
        [
            valley,
            (playerBadge = new PlayerBadge(() => ViewModel.GoToProfile()) { PinnedTo = Anchors.TopLeft, Position = new(32, -18) }),
            new ValleyStartPanels(valley)
            {
                Children = [.. panels.Values, (offer = new OfferPanel(() => ViewModel.GoToShopSpecial()) { Position = new(40, -374) })],
            },
            new RoundButton(ButtonColor.Grey, "settings", () => ViewModel.GoToSettings(), RoundButton.Large)
            {
                Name = "Settings", PinnedTo = Anchors.TopRight, Position = new(-40, -132), Sound = ButtonSFX.SoundType.Open,
            },
            new RoundButton(ButtonColor.Grey, "medal", () => ViewModel.GoToAchievements(), RoundButton.Large)
            {
                Name = "Achievements", PinnedTo = Anchors.TopRight, Position = new(-158, -132), Sound = ButtonSFX.SoundType.Open,
            },
            (achievementAlert = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-164, -144) }),
        ];
        Observe(vm => playerBadge.Show(vm.Profile));
        Observe(vm => ShowSquad(vm.Squad));
        Observe(vm => achievementAlert.SetStatus(vm.HasAchievementAlert));
        Observe(vm => ShowOffer(vm.SpecialOffer));
    }

    /// <summary>Scrolls to the quest panels.</summary>
    public void ScrollToPanels() => valley.ScrollTo(0);

    /// <summary>Scrolls to the buildings that were unlocked while another screen was open, and animates them.</summary>
    public override void Show()
    {
        base.Show();
        var unlocked = houses.Values.Where(house => house.IsNewlyUnlocked).ToList();
        // With several new houses the valley scrolls to the first in the list, and all of them
        // animate.
        if (unlocked.Count > 0)
            valley.ScrollTo(unlocked[0].Position.X);
        unlocked.ForEach(house => house.PlayUnlockAnimation());
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        foreach (var (building, house) in houses)
        {
            house.Setup(viewModel.Buildings[building]);
            house.Active = viewModel.IsShown(building);
        }
        foreach (var (building, panel) in panels)
        {
            panel.Setup(viewModel.Buildings[building]);
            panel.Active = viewModel.IsShown(building);
        }
    }

    protected override void OnUpdate() => Stage!.Window.FrameRate = Stage.IsIdle && IsInFront ? IdleFrameRate : DisplayFrameRate;

    /// <summary>
    /// The rate belongs to the window, so without this reset the idle rate could stay for the next
    /// screen.
    /// </summary>
    protected override void OnDeactivated() => Stage!.Window.FrameRate = DisplayFrameRate;

    /// <summary>Whether no other view is open in front of the valley.</summary>
    bool IsInFront
    {
        get
        {
            // Later children lie in front, so the loop runs from the last one down to this view
            // and stops there. Hidden views and nodes that aren't views don't count. Needs a
            // parent.
            for (var i = Parent!.Children.Count - 1; Parent.Children[i] != this; i--)
                if (Parent.Children[i] is View { Visibility: VisibilityState.Visible })
                    return false;
            return true;
        }
    }

    void ShowOffer(ShopItemTimerUI.VM? special)
    {
        offer.Active = special is not null;
        if (special is not null)
            offer.Setup(special);
    }

    /// <summary>Replaces the walking minions only if the squad looks different; otherwise they stay where they are.</summary>
    void ShowSquad(IReadOnlyList<IAvatar> squad)
    {
        // Looks are compared in order and only for the first five. A new look for the sixth minion
        // changes nothing, but swapping two that look different rebuilds them all. Resume assigns
        // a new list each time, so an unchanged squad often arrives here.
        var looks = squad.Take(MaxWalkingMinions).Select(minion => Figures.Find(minion.Name, minion.EvolutionLevel)).ToList();
        if (minions.Select(walking => walking.Look).SequenceEqual(looks))
            return;
        foreach (var walking in minions)
            walking.Destroy();
        minions.Clear();
        // One generator serves all minions, as several seeded in the same millisecond would repeat
        // each other.
        var random = new RandomGenerator(Environment.TickCount);
        // Five minions start at 860, 1050, 1240, 1430 and 1620.
        minions.AddRange(looks.Select((look, index) => new WalkingMinion(look, startX: 860 + 190 * index, random)));
        valley.Add(minions);
    }
}
