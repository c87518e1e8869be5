namespace Brindlefog;

/// <summary>A slot in a minion's wardrobe: locked, for sale, empty, or with an artefact.</summary>
public sealed partial class AvatarArtefactSlotView : View<AvatarArtefactSlotView.VM>
{
    public static readonly Vector2 DefaultSize = new(536, 170);

    readonly Node drawer;
    readonly Row locked;
    readonly Row unlockable;
    readonly DynamicFont unlockedText;
    readonly DynamicFont lockedSlotText = NewTitle();
    readonly DynamicFont requiredShardsToUnlockText;
    readonly DynamicFont unlockableSlotText = NewTitle();
    readonly UpgradeButton unlockableUnlockButton = new(ButtonColor.Gold) { ButtonSize = new(256, 104) };
    readonly MapAlert notification;
    readonly ArmouryArtefactListItemView artefact;
    ArmouryArtefactListItemView.VM? shown;
    bool isOpening;

    /// <param name="artefact">The card that shows the worn artefact.</param>
    public AvatarArtefactSlotView(ArmouryArtefactListItemView artefact)
    {
        Size = DefaultSize;
        this.artefact = artefact;
        artefact.Size = DefaultSize - new Vector2(8, 2);
        artefact.SetVerticalStartDrag(true);
        Children =
        [
            (drawer = new Image("minion/drawer") { PinnedTo = Anchors.Fill }),
            (locked = new Row(26)
            {
                Padding = new(38, 0),
                Justify = Alignment.Start,
                Children =
                [
                    new Icon("lock", 88),
                    new Column(-2)
                    {
                        Grow = 1, Align = Alignment.Start, Children = [lockedSlotText, (requiredShardsToUnlockText = new DynamicFont(FontStyle.Description) { FontSize = 30, Shrinks = true })],
                    },
                ],
            }),
            (unlockable = new Row(16) { Padding = new(38, 0, 30, 0), Children = [unlockableSlotText, unlockableUnlockButton] }),
            (unlockedText = new DynamicFont(FontStyle.SubTitle, LC.ARTEFACTS_INVENTORY_SLOT_DROP) { HasOutline = false, Shrinks = true, MaxSize = new(480, 80), Alpha = .6f }),
            artefact,
            (DropHighlight = new DropHighlight(14) { PinnedTo = Anchors.Fill }),
            (notification = new MapAlert { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-24, -10) }),
            Drop,
        ];
        unlockableSlotText.Grow = 1;
        Drop.AddDropBehaviour(DropHighlight);

        Observe(vm => ShowState(vm.LockType, vm.ArtefactViewModel));
        Observe(vm => requiredShardsToUnlockText.Text = vm.RequiredShardsToUnlockText);
        Observe(vm => notification.SetStatus(vm.IsAlertVisible));
    }

    public DropHighlight DropHighlight { get; }

    public DropUI Drop { get; } = new();

    /// <summary>Called after an artefact was put on.</summary>
    public Action? Equipped { get; set; }

    public override void Setup(VM viewModel)
    {
        // Prevents animations for the state that the slot already has.
        isOpening = true;
        drawer.CompleteAnimations();
        base.Setup(viewModel);
        isOpening = false;
        lockedSlotText.Text = unlockableSlotText.Text = viewModel.SlotText;
        unlockableUnlockButton.Setup(viewModel.UnlockButtonViewModel);
    }

    static DynamicFont NewTitle() => new(FontStyle.Title2) { FontSize = 42, Shrinks = true, Horizontal = HorizontalAlignment.Left };

    void ShowState(ArtefactSlot.Type state, ArmouryArtefactListItemView.VM? worn)
    {
        locked.Active = state == ArtefactSlot.Type.Locked;
        unlockable.Active = state == ArtefactSlot.Type.Unlockable;
        if (state == ArtefactSlot.Type.Unlocked && drawer.Active && !isOpening && IsActiveInTree)
            FallOut();
        else if (!drawer.IsAnimating())
            drawer.Active = state != ArtefactSlot.Type.Unlocked;
        unlockedText.Active = state == ArtefactSlot.Type.Unlocked && worn is null;
        artefact.Active = worn is not null;
        if (worn is not null)
            artefact.Setup(worn);
        if (worn is not null && worn != shown && !isOpening && IsActiveInTree)
            Land();
        shown = worn;
    }

    /// <summary>The drawer front falls off when the slot is unlocked.</summary>
    void FallOut()
    {
        notification.SetStatus(false);
        var place = drawer.Position;
        new Sequence(drawer)
            .Append(drawer.MoveTo(place + new Vector2(14, 22), .12, Ease.OutQuad)).Join(drawer.RotateTo(-4, .12))
            .Append(drawer.MoveTo(place + new Vector2(40, -700), .5, Ease.InQuad)).Join(drawer.RotateTo(-24, .5)).Join(drawer.FadeTo(0, .5))
            .Call(() =>
            {
                (drawer.Position, drawer.Rotation, drawer.Alpha) = (place, 0, 1);
                drawer.Active = ViewModel.LockType != ArtefactSlot.Type.Unlocked;
            })
            .Start();
    }

    void Land()
    {
        artefact.Scale = new(1.12f);
        artefact.ScaleTo(1, .25, Ease.OutBack).InRealTime();
        Equipped?.Invoke();
    }
}
