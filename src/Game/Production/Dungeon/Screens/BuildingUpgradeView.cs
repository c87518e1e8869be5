namespace Brindlefog;

/// <summary>The same place from near: the room at the left, and what can be done for it at the right.</summary>
public sealed partial class BuildingUpgradeView : View<BuildingUpgradeView.VM>
{
    const float Near = 1.4f;

    readonly RoomPicture room = new() { Scale = new(Near) };
    readonly TopBar head;
    readonly DynamicFont intervalText = new(FontStyle.Value) { FontSize = 36 };
    readonly CurrencyPill trophyAmountText = new(Currency.Trophy) { IsNarrow = true, PinnedTo = Anchors.TopRight, Position = new(-8, -14) };
    readonly BuildingCollectView buildingCollectView = new(isGolden: true) { Size = new(770, 112) };
    readonly ListView<BuildingSlotUI, BuildingSlotUI.VM> slotListView = new(() => new());
    readonly BuildingStatListItemView production = new(isStorage: false), storage = new(isStorage: true);
    int upgrades;

    public BuildingUpgradeView()
    {
        var slots = new ScrollArea(ScrollDirection.Horizontal) { Grow = 1, Content = new Row(14) { Padding = new(8, 6), Children = [slotListView] } };
        Children =
        [
            new Backdrop("mine/ground") { Above = new(0xff191129), Below = new(0xff1f1638) },
            new Dusk(),
            new Sheet(1890)
            {
                Children =
                [
                    room.At(22, 176),
                    new Plate { Children = [intervalText], Width = 560 }.At(140, 742),
                    buildingCollectView.At(40, 850),
                    new Panel
                    {
                        Size = new(1030, 900),
                        Padding = new(26),
                        Children = [new Column(14) { Children = [production, storage, new Stack { Grow = 1, Children = [slots, trophyAmountText] }] }],
                    }.At(866, 148),
                ],
            },
            (head = new TopBar("", () => ViewModel.Close()) { IsBelowPurse = true, HasLantern = false, PinnedTo = Anchors.WholeTop }),
        ];
        room.Pivot = new(0, 1);
        Follow(vm => head.Title = vm.NameText);
        Follow(vm => intervalText.Text = vm.IntervalText);
        Follow(vm => trophyAmountText.Text = Stringonicer.MakeFancyNumberString(vm.TrophyAmount));
        Follow(vm => room.Workers = vm.Workers);
        Follow(vm => Celebrate(vm.UpgradeAnimation));
    }

    public override void Setup(VM viewModel)
    {
        upgrades = viewModel.UpgradeAnimation;
        room.Makes = viewModel.Makes;
        base.Setup(viewModel);
        buildingCollectView.Setup(viewModel.BuildingCollectViewModel);
        slotListView.Setup(viewModel.SlotVMs);
        var rows = viewModel.UpgradeViewModels;
        BuildingStatListItemView[] views = [production, storage];
        for (var i = 0; i < views.Length; i++)
        {
            views[i].Active = i < rows.Count;
            if (views[i].Active)
                views[i].Setup(rows[i]);
        }
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        // As if one came nearer.
        room.Scale = new(.94f);
        room.ScaleTo(Near, .35, Ease.OutQuad).InRealTime();
    }

    protected override void OnUpdate()
    {
        if (room.Heap != ViewModel.BuildingCollectViewModel.Heap)
            room.Heap = ViewModel.BuildingCollectViewModel.Heap;
    }

    /// <summary>Dust flies.</summary>
    void Celebrate(int count)
    {
        if (count == upgrades)
            return;
        upgrades = count;
        if (!IsActive)
            return;
        room.PunchScale(.04f, .25);
        room.Add(new Particles("walk_dust") { PinnedTo = Anchors.Bottom, Position = new(0, 60) });
    }

    /// <summary>The other rooms lie in the dark.</summary>
    sealed class Dusk : Node
    {
        public Dusk()
        {
            LetsPointerThrough = true;
            this.Fill(-600, -600, -600, -600);
        }

        protected override void OnDraw(DrawContext context) =>
            context.Canvas.DrawRect(0, 0, Size.X, Size.Y, Paints.Fill(Palette.Night.Faded(.55f * context.Alpha)));
    }
}
