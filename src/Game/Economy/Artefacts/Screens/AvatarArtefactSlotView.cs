/*
 * Holds the layouts for all states of a slot on top of each other and switches between them in
 * ShowState, which runs when the lock state or the worn artefact changes. Two changes are
 * animated: the drawer front falls off on unlocking, and a newly worn artefact lands with a
 * bounce. Both are held back during Setup by isSettingUp, since the view may be given a slot that
 * has long been open or filled. The card comes from the caller, already connected to drag and
 * drop.
 */
namespace Brindlefog;

/// <summary>A slot in a minion's wardrobe: locked, for sale, empty, or with an artefact.</summary>
public sealed partial class AvatarArtefactSlotView : View<AvatarArtefactSlotView.VM>
{
    public static readonly Vector2 DefaultSize = new(536, 170);

    readonly Node drawer;
    readonly Row locked;
    readonly Row unlockable;
    readonly DynamicFont dropHint;
    readonly DynamicFont lockedSlotText = CreateTitle();
    readonly DynamicFont requiredShardsToUnlockText;
    readonly DynamicFont unlockableSlotText = CreateTitle();
    readonly UpgradeButton unlockableUnlockButton = new(ButtonColor.Gold) { ButtonSize = new(256, 104) };
    readonly MapAlert notification;
    readonly ArmouryArtefactListItemView artefactCard;
    /// <summary>
    /// The view model shown last, compared in ShowState to tell a newly worn artefact from a
    /// repeated call.
    /// </summary>
    ArmouryArtefactListItemView.VM? shownArtefact;
    bool isSettingUp;

    /// <param name="artefactCard">Shows the worn artefact.</param>
    public AvatarArtefactSlotView(ArmouryArtefactListItemView artefactCard)
    {
        Size = DefaultSize;
        this.artefactCard = artefactCard;
        artefactCard.Size = DefaultSize - new Vector2(8, 2);
        // Lets a vertical movement start a drag, unlike in the armoury, where it scrolls the list.
        artefactCard.SetVerticalStartDrag(true);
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
                        Grow = 1,
                        Align = Alignment.Start,
                        Children = [lockedSlotText, (requiredShardsToUnlockText = new DynamicFont(FontStyle.Description) { FontSize = 30, Shrinks = true })],
                    },
                ],
            }),
            (unlockable = new Row(16) { Padding = new(38, 0, 30, 0), Children = [unlockableSlotText, unlockableUnlockButton] }),
            (dropHint = new DynamicFont(FontStyle.SubTitle, LC.ARTEFACTS_INVENTORY_SLOT_DROP)
            {
                HasOutline = false, Shrinks = true, MaxSize = new(480, 80), Alpha = .6f,
            }),
            artefactCard,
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
        isSettingUp = true;
        // Ends a fall that still runs for the slot shown before. Otherwise ShowState would find
        // the drawer animating and leave its visibility alone.
        drawer.CompleteAnimations();
        base.Setup(viewModel);
        isSettingUp = false;
        lockedSlotText.Text = unlockableSlotText.Text = viewModel.SlotText;
        unlockableUnlockButton.Setup(viewModel.UnlockButtonViewModel);
    }

    static DynamicFont CreateTitle() => new(FontStyle.Title2) { FontSize = 42, Shrinks = true, Horizontal = HorizontalAlignment.Left };

    void ShowState(ArtefactSlot.Type state, ArmouryArtefactListItemView.VM? worn)
    {
        locked.Active = state == ArtefactSlot.Type.Locked;
        unlockable.Active = state == ArtefactSlot.Type.Unlockable;
        // During a fall the drawer's visibility is left to the callback that ends the sequence.
        if (!drawer.IsAnimating())
        {
            // The front falls only if it was still in place and the player can see it. A slot that
            // is unlocked while the view is off the screen just loses its drawer at once.
            if (state == ArtefactSlot.Type.Unlocked && drawer.Active && !isSettingUp && IsActiveInTree)
                LetDrawerFall();
            else
                drawer.Active = state != ArtefactSlot.Type.Unlocked;
        }
        dropHint.Active = state == ArtefactSlot.Type.Unlocked && worn is null;
        artefactCard.Active = worn is not null;
        if (worn is not null)
            artefactCard.Setup(worn);
        // The comparison matters because a change of the lock state also leads here, with the same
        // artefact still worn. Without it the card would bounce again.
        if (worn is not null && worn != shownArtefact && !isSettingUp && IsActiveInTree)
            LandArtefact();
        // Stored even when nothing was animated, so that an artefact present at Setup doesn't land
        // later.
        shownArtefact = worn;
    }

    /// <summary>The drawer front falls off when the slot is unlocked.</summary>
    void LetDrawerFall()
    {
        notification.SetStatus(false);
        // The drawer node is used again, so its resting position is kept and put back at the end,
        // along with rotation and opacity.
        var position = drawer.Position;
        // Joined steps run together with the one before them. The front first tips up by 22, then
        // drops to 700 below its place while it turns and fades, which takes .12 + .5 = .62 in
        // all.
        new Sequence(drawer)
            .Append(drawer.MoveTo(position + new Vector2(14, 22), .12, Ease.OutQuad)).Join(drawer.RotateTo(-4, .12))
            .Append(drawer.MoveTo(position + new Vector2(40, -700), .5, Ease.InQuad)).Join(drawer.RotateTo(-24, .5)).Join(drawer.FadeTo(0, .5))
            .Call(() =>
            {
                (drawer.Position, drawer.Rotation, drawer.Alpha) = (position, 0, 1);
                // Reads the lock state afresh, because ShowState has ignored the drawer since the
                // fall began.
                drawer.Active = ViewModel.LockType != ArtefactSlot.Type.Unlocked;
            })
            .Start();
    }

    void LandArtefact()
    {
        // Starts the card 12 percent too large, so that it seems to settle into the slot.
        artefactCard.Scale = new(1.12f);
        artefactCard.ScaleTo(1, .25, Ease.OutBack).InRealTime();
        Equipped?.Invoke();
    }
}
