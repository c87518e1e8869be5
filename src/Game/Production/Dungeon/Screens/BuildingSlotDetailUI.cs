/*
 * Lays out the room, the slot with the chosen minion and the buttons beside a picker with the
 * candidates. The picker gets the slot's node and calls back when a card lands or is refused,
 * while the choice itself passes through the view model and returns to ShowSelected. Setup
 * connects this view and its picker to their view models, and needs to run before the buttons can
 * be used.
 */
namespace Brindlefog;

/// <summary>The screen to choose a minion for a slot: the slot at the left, the candidates at the right.</summary>
public sealed partial class BuildingSlotDetailUI : View<BuildingSlotDetailUI.VM>
{
    /// <summary>
    /// Twice the scale of the picture in the wide dungeon list, .94.
    /// </summary>
    const float RoomScale = 1.88f;

    static readonly Vector2 cardSize = new(212, 290);

    readonly WorkerPicker picker;
    readonly RoomPicture room = new() { Scale = new(RoomScale), Pivot = new(0, 1) };
    readonly Image emptySlot = new("mine/place-free") { PinnedTo = Anchors.Fill };
    readonly AvatarTrainerSmallListItemView selectedAvatarView = new() { PinnedTo = Anchors.Fill };
    /// <summary>
    /// Lies on the card but ignores the pointer, so that the card under it can still be dragged.
    /// </summary>
    readonly Image helmet = new("mine/helmet") { PinnedTo = Anchors.Top, Pivot = new(.5f, .3f), IgnoresPointer = true, LayoutScale = .8f };
    readonly Plate productionPlate;
    readonly DynamicFont avatarProductionText = new(FontStyle.Value) { FontSize = 32 };
    readonly DynamicFont maxCardsUpgradeText = new(FontStyle.Value) { FontSize = 34 };
    readonly SlotUpgradeButton upgradeButton;
    readonly TextButton confirmButton;

    public BuildingSlotDetailUI()
    {
        // Built before the rest because the picker needs it. At scale 1.14 the card of 212 x 290
        // appears about 242 x 331 large.
        var slot = new Node { Size = cardSize, Scale = new(1.14f), Pivot = new(0, 1), Children = [emptySlot, selectedAvatarView, helmet] };
        // The upgrade button is assigned further down. The lambda reads the field when a card is
        // refused, which is after the constructor, hence the null-forgiving operator.
        picker = new(this, slot, margin: 22) { Landed = PutHelmetOn, Refused = () => upgradeButton!.Wobble() };
        picker.MakeDraggable(selectedAvatarView);
        Children =
        [
            new Backdrop(DungeonUI.Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff1f1638) },
            new DimOverlay(.3f),
            new WorkplaceLayout(
                new Node
                {
                    Children =
                    [
                        room.At(-40, 60),
                        slot.At(364, 232),
                        (productionPlate = new Plate { Children = [avatarProductionText], MinSize = new(440, 0) }.At(126, 664)),
                        new Row(12) { Children = [new Icon("cards", 64), maxCardsUpgradeText] }.At(52, 790),
                        (upgradeButton = new SlotUpgradeButton(LC.BUILDING_SLOT_BUTTON_UPGRADE, LC.BUILDING_SLOT_BUTTON_UPGRADE_MAX, () => ViewModel.Upgrade())
                        {
                            Size = new(230, 88), TextSize = 36,
                        }.At(438, 778)),
                        (confirmButton = new TextButton(ButtonColor.Gold, LC.POPUP_BUTTON_CONFIRM, () => ViewModel.ConfirmNewAvatar())
                        {
                            Size = new(616, 126), TextSize = 54,
                        }.At(52, 906)),
                    ],
                },
                picker),
            new TopBar(LC.DUNGEON_BUILDING_SLOT_SELECTION_TITLE, () => ViewModel.Close())
            {
                IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge,
            },
        ];
        Observe(vm => avatarProductionText.Text = vm.ProductionText);
        Observe(vm => maxCardsUpgradeText.Text = vm.MaxCardsUpgradeText);
        Observe(vm => confirmButton.IsEnabled = vm.CanConfirm);
        Observe(vm => upgradeButton.HasUpgradesLeft = vm.ShowUpgradeButton);
        Observe(vm => ShowSelected(vm.SelectedAvatar));
    }

    public override void Setup(VM viewModel)
    {
        // Set directly instead of observed, because the product of the room is the same for the
        // whole life of the view model.
        room.Product = viewModel.Product;
        base.Setup(viewModel);
        picker.Setup(viewModel.Picker);
    }

    void PutHelmetOn()
    {
        // Moves the helmet away first. It rests at zero, so without this step the animation would
        // have no distance to cover.
        helmet.Position = new(0, 120);
        helmet.MoveTo(Vector2.Zero, .3, Ease.OutBounce);
        selectedAvatarView.PunchScale(.06f, .25);
    }

    void ShowSelected(AvatarTrainerSmallListItemView.VM? selected)
    {
        // Card, helmet and bonus appear together, and the picture of the free place replaces them
        // when nothing is chosen. The hidden card isn't set up with null, so it keeps its last
        // view model until the next choice.
        selectedAvatarView.Active = helmet.Active = productionPlate.Active = selected is not null;
        emptySlot.Active = selected is null;
        if (selected is not null)
            selectedAvatarView.Setup(selected);
    }
}
