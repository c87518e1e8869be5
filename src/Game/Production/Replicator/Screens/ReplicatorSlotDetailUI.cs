/*
 * Builds the planning screen and binds it to its view model. The picker gets Glass and the view of
 * the chosen minion, so minions can be dragged between the list and the chamber. The stepper
 * buttons animate the hopper and change the plan through the view model, whose observers update
 * the texts, the bar and the buttons. A press on the start button only pulls the lever, and the
 * replication is requested from the lever's callback.
 */
namespace Brindlefog;

/// <summary>The screen to plan a replication: chamber and souls at the left, the minions at the right.</summary>
public sealed partial class ReplicatorSlotDetailUI : View<ReplicatorSlotDetailUI.VM>
{
    const float ChamberScale = .9f;

    /// <summary>
    /// Where the drawing of the chamber begins in the layout. Glass and the badges have positions
    /// of their own and must be moved along with it: the middle of the chamber is at 318 + .9 * 188
    /// = 487, and so is the middle of Glass, at 337 + 300 / 2.
    /// </summary>
    static readonly Vector2 chamberCorner = new(318, 106);

    readonly WorkerPicker picker;
    readonly GlassMinion selectedAvatarView = new() { PinnedTo = Anchors.Bottom, Position = new(0, 16) };
    readonly ChamberBadges badges = new();
    /// <summary>
    /// Stays in the state Free, which its constructor sets. The chosen minion isn't given to it,
    /// but drawn by selectedAvatarView, which can be dragged.
    /// </summary>
    readonly Chamber chamber = new(hasHousing: false);
    readonly SoulHopper hopper = new();
    readonly Lever lever = new() { Scale = new(.5f) };
    readonly DynamicFont addedSoulsText = CreateAmountText(Palette.Text), rewardCardsText = CreateAmountText(Palette.Gold);
    readonly DynamicFont maxCardsUpgradeText = new(FontStyle.Description) { FontSize = 28, Shrinks = true, Size = new(240, 40) };
    readonly ProgressBar progressSlider = new() { Size = new(516, 56) };
    readonly StepperButton minusButton, plusButton;
    readonly SlotUpgradeButton upgradeButton;
    readonly TextButton startButton;

    public ReplicatorSlotDetailUI()
    {
        Glass = new Node { Size = new(300, 384), Children = [selectedAvatarView] };
        // Needs Glass, so that is created first. The upgrade button doesn't exist yet, but the
        // lambda reads the field only when a minion is refused.
        picker = new(this, Glass) { Landed = selectedAvatarView.Land, Refused = () => upgradeButton!.Wobble() };
        picker.MakeDraggable(selectedAvatarView);
        Children =
        [
            new Backdrop(ReplicatorUI.Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff3f3470) },
            new WorkplaceLayout(
                new Node
                {
                    Children =
                    [
                        // The pipe continues on both sides of the chamber, beyond the edges of the window.
                        .. Enumerable.Range(-3, 9).Select(step => InChamber(Chamber.Pipe(), step * Chamber.DesignSize.X, 0)),
                        hopper.At(28, 164),
                        InChamber(chamber, 0, 0),
                        Glass.At(337, 208),
                        lever.At(46, 468),
                        new Image("replicator/console") { IgnoresPointer = true }.At(28, 586),
                        badges.At(299, 582),
                        new Row(8)
                        {
                            Size = new(596, 100),
                            Children =
                            [
                                (minusButton = new StepperButton("minus", RemoveShards)),
                                addedSoulsText,
                                (plusButton = new StepperButton("plus", AddShards)),
                                new Icon("arrow"),
                                rewardCardsText,
                            ],
                        }.At(60, 664),
                        new Icon("clock", 68).At(62, 780),
                        progressSlider.At(136, 786),
                        maxCardsUpgradeText.At(64, 868),
                        (upgradeButton = new SlotUpgradeButton(LC.REPLICATOR_SLOT_BUTTON_UPGRADE, LC.REPLICATOR_SLOT_BUTTON_UPGRADE_MAX, () => ViewModel.Upgrade())
                        {
                            Size = new(240, 96), TextSize = 36,
                        }.At(64, 916)),
                        (startButton = new TextButton(ButtonColor.Gold, LC.REPLICATOR_SLOT_BUTTON_START, Start)
                        {
                            Size = new(324, 140), TextSize = 54,
                        }.At(326, 872)),
                    ],
                },
                picker),
            new TopBar(LC.DUNGEON_BUILDING_SLOT_SELECTION_TITLE, () => ViewModel.Close())
            {
                IsCoveredByCurrencyBar = true, HasLantern = false, PinnedTo = Anchors.TopEdge,
            },
        ];
        // The observers come after the Children list, because the buttons they use are created
        // inside it.
        Observe(vm => ShowSelected(vm.SelectedAvatar));
        Observe(vm => badges.MaxCards = vm.MaxCardsText);
        Observe(vm => maxCardsUpgradeText.Text = vm.MaxCardsUpgradeText);
        Observe(vm => addedSoulsText.Text = vm.AddedSoulsText);
        Observe(vm => rewardCardsText.Text = vm.RewardCardsText);
        Observe(vm => progressSlider.Text = vm.DurationText);
        Observe(vm => progressSlider.Fraction = vm.SliderValue);
        Observe(vm => plusButton.IsEnabled = vm.PlusEnabled);
        Observe(vm => minusButton.IsEnabled = vm.MinusEnabled);
        Observe(vm => startButton.IsEnabled = vm.IsStartButtonEnabled);
        // Sets HasUpgradesLeft instead of IsEnabled, as the button has a second text for when the
        // maximum is reached.
        Observe(vm => upgradeButton.HasUpgradesLeft = vm.IsUpgradeButtonEnabled);
    }

    /// <summary>The place of the chosen minion.</summary>
    internal Node Glass { get; }

    internal Node PlusButton => plusButton;

    public override void Setup(VM viewModel)
    {
        // Puts back what a pull of the lever changes, the angle and the plate, so the screen opens
        // at rest.
        lever.Reset();
        chamber.IsPlateVisible = true;
        base.Setup(viewModel);
        picker.Setup(viewModel.Picker);
    }

    /// <summary>The chosen minion can have evolved.</summary>
    protected override void OnShown() => ShowSelected(ViewModel.SelectedAvatar);

    static DynamicFont CreateAmountText(SKColor color) => new(FontStyle.Title3)
    {
        FontSize = 44, Color = color, Shrinks = true, Grow = 1, Horizontal = HorizontalAlignment.Center,
    };

    /// <summary>Places a node by its position in the drawing of the chamber.</summary>
    static T InChamber<T>(T node, float left, float top) where T : Node
    {
        // Size and position use the same factor. The pipes are 376 apart in the drawing and so
        // 338.4 apart here: step -3 is at 318 - 1015.2 = -697.2, step 1 at 656.4.
        node.Scale = new(ChamberScale);
        // A Cutout is already placed by the origin of its drawing.
        if (node is not Cutout)
            node.Pivot = new(0, 1);
        return node.At(chamberCorner.X + ChamberScale * left, chamberCorner.Y + ChamberScale * top);
    }

    void AddShards(int shards)
    {
        // One animation for a press, however many shards it adds.
        hopper.AnimateSoul(isForward: true);
        // The slot takes one soul per call, so a step of 5 makes five calls.
        for (var i = 0; i < shards; i++)
            ViewModel.IncreaseSpendAmount();
    }

    /// <summary>
    /// The counterpart of AddShards, with the hopper running backwards.
    /// </summary>
    void RemoveShards(int shards)
    {
        hopper.AnimateSoul(isForward: false);
        for (var i = 0; i < shards; i++)
            ViewModel.DecreaseSpendAmount();
    }

    /// <summary>Doesn't start if the player has left the screen meanwhile.</summary>
    void Start() => lever.Pull(
        arrived: () => chamber.IsPlateVisible = false,
        pulled: () =>
        {
            // The swing of .22 seconds and the wait of .2 pass before this runs, time enough to go
            // back.
            if (IsActiveInTree)
                ViewModel.Replicate();
            // Also needed when nothing was started, because the player may still be on this
            // screen.
            chamber.IsPlateVisible = true;
        });

    /// <summary>
    /// Runs for a new choice, and from OnShown for the same one, where GlassMinion.Setup replaces
    /// the figure only if its look has changed.
    /// </summary>
    void ShowSelected(AvatarTrainerSmallListItemView.VM? selected)
    {
        selectedAvatarView.Active = selected is not null;
        badges.Minion = selected;
        // Without a choice the view is only hidden and keeps its last minion, since Setup needs a
        // view model.
        if (selected is not null)
            selectedAvatarView.Setup(selected);
    }
}
