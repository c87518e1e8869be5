/*
 * Lets the player seat minions on chairs by dragging cards, and then start the mission. One drag
 * controller serves both the roster and the chairs; a drop ends in TryMove, which accepts the card
 * and asks the view model to move it. The view itself doesn't record who sits where: it reads
 * SlotVMs, and observers refill the roster and call ShowReady. The constructor builds the controls
 * once, and Setup fits them to each mission.
 */
namespace Brindlefog;

/// <summary>
/// The detail screen of a mission: its note at the left, a chair for each minion, and the door through which they leave.
/// </summary>
public sealed partial class TavernDetailsUI : View<TavernDetailsUI.VM>
{
    /// <summary>Rendered in advance, while the player is still on the map.</summary>
    public const string Background = "tavern/hall";

    /// <summary>The smallest width for the title of a mission: the notes of hard ones lack a corner.</summary>
    public const float NarrowTitleWidth = 300;

    /// <summary>
    /// Chairs and lunches are built once for this many slots, and Setup switches off the chairs
    /// that a mission doesn't use. A mission with more slots would show only the first four.
    /// </summary>
    const int MaxChairs = 4;
    const float ChairsCenterX = 1000;
    const float PanelHeight = 370;

    /// <summary>Large enough to read the power of the minions, because players keep the strong ones at home.</summary>
    const float CardScale = .93f;

    const float CardGap = 14;

    /// <summary>The height of the panel when no more minions are needed.</summary>
    const float LoweredPanelHeight = 128;

    readonly DragDropController<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> controller;
    readonly MissionRequirementSlotUI[] chairs;
    /// <summary>
    /// The lunch at an index belongs to the chair at the same index; Setup and ShowReady rely on
    /// this.
    /// </summary>
    readonly Image[] lunches;
    readonly Node note = new Node { Size = new(430, 560) }.At(36, 138);
    readonly AnimationTrigger arrival;
    readonly Image door = new() { IgnoresPointer = true };
    readonly SpeechBubble advice;
    readonly Image light = new("raids/light")
    {
        PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(1690, -660), Size = new(860, 520), Fit = PictureFit.Stretch, IgnoresPointer = true,
    };
    readonly TextButton startButton;
    readonly Panel panel = new() { PinnedTo = Anchors.BottomEdge, Height = PanelHeight };
    readonly ScrollArea rosterArea;
    readonly ListView<AvatarTrainerSmallListItemView, AvatarTrainerSmallListItemView.VM> roster;
    readonly ShopCard shop;

    public TavernDetailsUI()
    {
        // MakeDraggable uses the controller as soon as the chairs are created below, so it has to
        // exist first.
        controller = new(this, () => new());
        roster = new(() =>
        {
            var card = MakeDraggable(new AvatarTrainerSmallListItemView { LayoutScale = CardScale, Size = Card.DefaultSize });
            // Horizontal drags scroll the row. The angle is narrow, so that cards can still be dragged to the farthest chair.
            card.SetHorizontalStartDrag(false);
            card.SetHorizontalDragAngle(30);
            return card;
        });
        shop = new ShopCard(() => ViewModel.VisitShop()) { LayoutScale = CardScale };
        rosterArea = new ScrollArea(ScrollDirection.Horizontal)
        {
            PinnedTo = Anchors.TopEdge, Position = new(0, -66), SizeDelta = new(-40, 290),
            Content = new Row(CardGap) { Justify = Alignment.Start, Padding = new(16, 8, 16, 8), Children = [roster, shop] },
        };
        chairs = [.. Enumerable.Range(0, MaxChairs).Select(_ => new MissionRequirementSlotUI(MakeDraggable(new AvatarTrainerSmallListItemView())))];
        lunches = [.. chairs.Select(_ => new Image("tavern/lunch") { IgnoresPointer = true, Active = false })];
        foreach (var chair in chairs)
        {
            // Active is tested first, because Setup gives no view model to a chair beyond the
            // mission's slots; such a chair may have none, or one from an earlier mission.
            controller.AddHighlight(chair.DropHighlight, card => chair.Active && chair.ViewModel.Accepts(card));
            chair.Drop.OnDropped += _ => DropOn(chair);
        }

        // Catches cards dropped on the floor around the chairs, so the player needn't aim: a card
        // that the view model can take goes to the first empty slot.
        var floorDrop = new DropUI();
        floorDrop.OnDropped += _ => TryMove(card => ViewModel.CanTake(card), card => ViewModel.TransferToFirstEmptySlot(card));
        var rosterHighlight = new DropHighlight();
        rosterHighlight.Fill(-24, -12, -24, 6);
        var rosterDrop = new DropUI();
        rosterDrop.AddDropBehaviour(rosterHighlight);
        // Only a card that sits on a chair can be returned; one dragged out of the roster and
        // dropped here isn't accepted.
        rosterDrop.OnDropped += _ => TryMove(IsSeated, card => ViewModel.RemoveFromSlot(card));
        controller.AddHighlight(rosterHighlight, IsSeated);

        panel.Children =
        [
            new DynamicFont(FontStyle.Title3, LC.TAVERN_DETAILS_MINIONS_AVAILABLE)
            {
                FontSize = 36, Color = Palette.Gold, PinnedTo = Anchors.TopLeft, Position = new(36, -20),
            },
            rosterArea,
            rosterHighlight,
            rosterDrop,
        ];
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff4d3145) },
            new FixedLayout(width: 1860)
            {
                Children =
                [
                    new Node { Size = new(1060, 560), Children = [floorDrop] }.At(480, 130),
                    note,
                    door.At(1536, 120),
                    .. chairs,
                    .. lunches,
                    (advice = new SpeechBubble(LC.TAVERN_DETAILS_DESCRIPTION) { MaxSize = new(860, 100), Pivot = new(1, 0), TailPosition = 1 }.At(1540, 208)),
                    light,
                    (startButton = new TextButton(ButtonColor.Gold, LC.TAVERN_MISSION_BUTTON_START, () => ViewModel.TryStartMission())
                    {
                        PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(1690, -636),
                    }),
                ],
            },
            panel,
            (arrival = new AnimationTrigger(AnimateArrival)),
            new TopBar(LC.TAVERN_TITLE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
        ];
        Observe(vm => roster.Setup(vm.FilteredMinionsVMs));
        Observe(vm => ShowReady(vm.IsStartButtonEnabled));
    }

    /// <summary>
    /// Prepares the reused screen for a mission. ShowReady reads whether each chair is active to
    /// place the lunches, so the chairs are set up before base.Setup passes on the view model.
    /// </summary>
    public override void Setup(VM viewModel)
    {
        var seats = viewModel.SlotVMs;
        var (distance, scale) = seats.Count > 3 ? (250, .88f) : (322, 1);
        foreach (var (index, chair) in chairs.Index())
        {
            chair.Active = index < seats.Count;
            // The factor is the distance from the middle, counted in chairs. Three seats give -1,
            // 0 and 1, thus 678, 1000 and 1322; four give -1.5 to 1.5, thus 625, 875, 1125 and
            // 1375. Dividing by 2f keeps the halves, which integer division would drop.
            var centerX = ChairsCenterX + distance * (index - (seats.Count - 1) / 2f);
            chair.LayoutScale = scale;
            (chair.PinnedTo, chair.Pivot, chair.Position) = (Anchors.TopLeft, new(.5f, 0), new(centerX, -666));
            (lunches[index].PinnedTo, lunches[index].Pivot, lunches[index].Position) = (Anchors.TopLeft, new(.5f, 1), new(centerX, -700));
            if (chair.Active)
                chair.Setup(seats[index]);
        }
        shop.Active = viewModel.HasShop;
        base.Setup(viewModel);
        // The view is reused, so without this the roster would open where it was last scrolled to.
        rosterArea.Offset = Vector2.Zero;
        ShowNote(viewModel);
        arrival.Fire();
    }

    /// <summary>
    /// Roster cards and the cards on chairs both come through here, so a minion can be dragged from
    /// either place, and a click shows its details.
    /// </summary>
    AvatarTrainerSmallListItemView MakeDraggable(AvatarTrainerSmallListItemView item)
    {
        item.OnClick += (_, card, _) => ViewModel.ShowDetails(card);
        return controller.MakeDraggable(item);
    }

    bool IsSeated(AvatarTrainerSmallListItemView.VM card) => ViewModel.SlotVMs.Any(slot => slot.AvatarVM == card);

    /// <summary>If the minion doesn't fit this chair, it gets another free one.</summary>
    void DropOn(MissionRequirementSlotUI chair)
    {
        // Accepts is checked here, so TryMove gets a test that is always true. Otherwise the drop
        // is treated like one on the floor.
        if (controller.Dragged is { } card && chair.ViewModel.Accepts(card))
            TryMove(_ => true, minion => ViewModel.TransferToSlot(chair.ViewModel, minion));
        else
            TryMove(minion => ViewModel.CanTake(minion), minion => ViewModel.TransferToFirstEmptySlot(minion));
    }

    /// <summary>A card that isn't taken flies back.</summary>
    void TryMove(Predicate<AvatarTrainerSmallListItemView.VM> accepts, Action<AvatarTrainerSmallListItemView.VM> move)
    {
        if (controller.Dragged is not { } card || !accepts(card))
            return;
        // The card was read before this call, so the move doesn't depend on what Dragged holds
        // afterwards.
        controller.Accept();
        move(card);
        Sounds.Play("Artifact_Equip");
    }

    /// <summary>The note flies in from where the player clicked.</summary>
    Animation AnimateArrival()
    {
        // Ends a flight that is still running, so that the position read next is the resting
        // place; otherwise a point in mid-air would become the new target.
        note.CompleteAnimations();
        var target = note.Position;
        (note.CanvasPosition, note.Scale, note.Rotation) = (Stage!.Pointer.Position, new(.5f), -9);
        return new Sequence(note)
            .Append(note.MoveTo(target, .4, Ease.OutQuad)).Join(note.ScaleTo(1, .4, Ease.OutQuad)).Join(note.RotateTo(0, .4, Ease.OutBack));
    }

    void ShowNote(VM vm)
    {
        var mission = vm.Mission;
        var titleWidth = mission.Difficulty switch
        {
            MissionDifficulty.Easy => 364,
            // A corner is folded.
            MissionDifficulty.Medium => 332,
            _ => NarrowTitleWidth,
        };
        // Rebuilt for each mission. Requirements are 88 wide and 90 apart, starting at 30, so a
        // fourth one ends at 388, inside the note's width of 430.
        note.Children =
        [
            new Image("tavern/letter-" + MissionNote.NameOf(mission.Difficulty)) { IgnoresPointer = true }.At(0, 0),
            CreateText(40, mission.Title, new(titleWidth, 52)).At(34, 44),
            new DynamicFont(FontStyle.Description, mission.Description)
            {
                FontSize = 27, Color = Palette.Ink, HasOutline = false, Size = new(364, 148),
                Vertical = VerticalAlignment.Top, Horizontal = HorizontalAlignment.Left,
            }.At(34, 100),
            CreateText(28, LC.TAVERN_MISSION_MINIONS_REQUIRED, new(300, 36)).At(34, 256),
            .. mission.Slots.Select((slot, index) => new MissionRequirementUI(slot.Requirement, 88).At(30 + 90 * index, 292)),
            new Icon("clock", 48).At(34, 396),
            CreateDurationText(vm.DurationText).At(94, 396),
            new Row(24)
            {
                Justify = Alignment.Start, Size = new(370, 60),
                Children = [.. mission.Rewards.Select(reward => new MissionRewardUI(reward))],
            }.At(32, 454),
        ];
    }

    static DynamicFont CreateText(float fontSize, string key, Vector2 size) => new(FontStyle.Title3, key)
    {
        FontSize = fontSize, Color = Palette.Ink, HasOutline = false, Shrinks = true, Size = size, Horizontal = HorizontalAlignment.Left,
    };

    /// <summary>
    /// The text is already formatted, so it is assigned to Text instead of being passed as a key.
    /// </summary>
    static DynamicFont CreateDurationText(string text)
    {
        var line = CreateText(34, "", new(280, 48));
        line.Text = text;
        return line;
    }

    /// <summary>When all slots are filled, the door opens, packed lunches appear, and the roster sinks.</summary>
    void ShowReady(bool isReady)
    {
        door.Picture = Pictures.Get(isReady ? "tavern/door-open" : "tavern/door-shut");
        startButton.IsEnabled = isReady;
        startButton.Size = isReady ? new(392, 136) : new(332, 96);
        startButton.TextSize = isReady ? 54 : 40;
        // A mission with two seats gets two lunches: spare chairs are inactive, so their lunches
        // stay hidden.
        foreach (var (index, lunch) in lunches.Index())
            lunch.Active = isReady && chairs[index].Active;
        light.Active = isReady;
        // The roster hides when all is ready, but its drop area stays in the panel, so a seated
        // minion can still be dragged back.
        rosterArea.Active = advice.Active = !isReady;
        var height = isReady ? LoweredPanelHeight : PanelHeight;
        // On screen the panel slides from its present height, so a change in mid-slide goes on
        // from there. Off screen it takes its height of 128 or 370 at once.
        if (IsActiveInTree)
            Tween.To(() => panel.Size.Y, value => panel.Height = value, height, .25, Ease.OutQuad, panel);
        else
            panel.Height = height;
        if (isReady && IsActiveInTree)
            startButton.PunchScale(.1f, .3);
    }
}
