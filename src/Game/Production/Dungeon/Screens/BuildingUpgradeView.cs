/*
 * Shows one room large beside its upgrades and slots, and adapts the layout to the width of the
 * window. Setup hands the parts of the view model to the child views. OnActivated fits the layout
 * and starts the zoom; after that OnUpdate checks in each frame whether the width or the fill
 * level has changed. Fit and the zoom share roomScale, and Celebrate uses shownUpgrades to tell a
 * new upgrade from one already known.
 */
namespace Brindlefog;

/// <summary>The detail screen of a room: picture and storage at the left, upgrades and slots at the right.</summary>
public sealed partial class BuildingUpgradeView : View<BuildingUpgradeView.VM>
{
    /// <summary>Below this width the room is smaller, so that the panel beside it stays readable.</summary>
    const float NarrowWidth = 1600;

    readonly FixedLayout layout;
    readonly RoomPicture room = new() { Pivot = new(0, 1) };
    readonly Plate interval;
    readonly Panel panel;
    readonly TopBar topBar;
    readonly DynamicFont intervalText = new(FontStyle.Value) { FontSize = 36 };
    readonly CurrencyPill trophyAmountText = new(Currency.Trophy) { IsNarrow = true, PinnedTo = Anchors.TopRight, Position = new(-8, -14) };
    readonly BuildingCollectView buildingCollectView = new(isLarge: true);
    readonly ListView<BuildingSlotUI, BuildingSlotUI.VM> slotListView = new(() => new());
    /// <summary>
    /// Both rows exist from the start; SetupUpgrade hides the one that the room doesn't have.
    /// </summary>
    readonly BuildingStatListItemView production = new(isStorage: false), storage = new(isStorage: true);
    int shownUpgrades;
    /// <summary>
    /// The fitted width starts at 0, so the first Fit with a real width does its work.
    /// </summary>
    float roomScale, fittedWidth;

    public BuildingUpgradeView()
    {
        var slots = new ScrollArea(ScrollDirection.Horizontal) { Grow = 1, Content = new Row(14) { Padding = new(8, 6), Children = [slotListView] } };
        Children =
        [
            new Backdrop(DungeonUI.Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff1f1638) },
            new DimOverlay(.55f),
            (layout = new FixedLayout(FixedLayout.DesignSize.X)
            {
                Children =
                [
                    room,
                    (interval = new Plate { Children = [intervalText], Width = 560 }),
                    buildingCollectView,
                    (panel = new Panel
                    {
                        Size = new(1030, 900),
                        Padding = new(26),
                        Children = [new Column(14) { Children = [production, storage, new Stack { Grow = 1, Children = [slots, trophyAmountText] }] }],
                    }),
                ],
            }),
            (topBar = new TopBar("", () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge }),
        ];
        Observe(vm => topBar.Title = vm.NameText);
        Observe(vm => intervalText.Text = vm.IntervalText);
        Observe(vm => trophyAmountText.Text = Stringonicer.MakeFancyNumberString(vm.TrophyAmount));
        Observe(vm => room.Workers = vm.Workers);
        Observe(vm => Celebrate(vm.UpgradeAnimation));
    }

    public override void Setup(VM viewModel)
    {
        // Must come before base.Setup. Otherwise the counter of the new view model could differ
        // from the one remembered, and the room would celebrate an upgrade that didn't just
        // happen.
        shownUpgrades = viewModel.UpgradeAnimation;
        room.Product = viewModel.Product;
        base.Setup(viewModel);
        buildingCollectView.Setup(viewModel.BuildingCollectViewModel);
        slotListView.Setup(viewModel.SlotVMs);
        SetupUpgrade(production, viewModel.UpgradeViewModels.FirstOrDefault(upgrade => !upgrade.IsStorage));
        SetupUpgrade(storage, viewModel.UpgradeViewModels.FirstOrDefault(upgrade => upgrade.IsStorage));
    }

    /// <param name="upgrade">Null if the room has no such upgrade.</param>
    static void SetupUpgrade(BuildingStatListItemView view, BuildingStatListItemView.VM? upgrade)
    {
        // A hidden row is not set up and keeps its former view model.
        view.Active = upgrade is not null;
        if (upgrade is not null)
            view.Setup(upgrade);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        // Fit must run before the zoom: it provides the target scale, and it stops the animations
        // of the room, which would end a zoom started earlier.
        Fit();
        // Zooms in, from the scale of the overview.
        room.Scale = new(BuildingListItemView.PictureScale);
        room.ScaleTo(roomScale, .35, Ease.OutQuad).InRealTime();
    }

    protected override void OnUpdate()
    {
        Fit();
        // Observe doesn't report the fill level, because it belongs to another view model.
        if (room.FillLevel != ViewModel.BuildingCollectViewModel.FillLevel)
            room.FillLevel = ViewModel.BuildingCollectViewModel.FillLevel;
    }

    void Fit()
    {
        // Without this check the call in each frame would stop the zoom and the punch at once.
        if (fittedWidth == Size.X)
            return;
        fittedWidth = Size.X;
        // 1600 itself still counts as wide. At 1500 the room gets scale 1.04 and the panel moves
        // left from 866 to 756.
        var isNarrow = fittedWidth < NarrowWidth;
        layout.MinVisibleWidth = isNarrow ? 1680 : 1890;
        roomScale = isNarrow ? 1.04f : 1.4f;
        // A running zoom would carry on to the scale of the former width, so it is stopped before
        // the new scale is set.
        room.StopAnimations();
        room.Scale = new(roomScale);
        room.At(isNarrow ? 134 : 22, isNarrow ? 240 : 176);
        interval.At(isNarrow ? 156 : 140, isNarrow ? 676 : 742);
        buildingCollectView.Size = new(isNarrow ? 590 : 770, 112);
        buildingCollectView.At(isNarrow ? 140 : 40, isNarrow ? 790 : 850);
        panel.At(isNarrow ? 756 : 866, 148);
    }

    void Celebrate(int count)
    {
        if (count == shownUpgrades)
            return;
        // Remembered even if the view isn't active, so an upgrade made meanwhile is not celebrated
        // later.
        shownUpgrades = count;
        if (!IsActiveInTree)
            return;
        room.PunchScale(.04f, .25);
        room.Add(new ParticleNode("walk_dust") { PinnedTo = Anchors.Bottom, Position = new(0, 60) });
    }
}
