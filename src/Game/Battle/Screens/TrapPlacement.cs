namespace Brindlefog;

/// <summary>
/// Lets the player drag traps from the shelf to the field, to another place and back. The places are only visible during a drag.
/// </summary>
sealed class TrapPlacement : Node
{
    /// <summary>Behind all units, because they must cover the places.</summary>
    static readonly Vector2 behindAll = new(0, 2 * Battleground.Top);

    static readonly Vector2 size = new(.9f, .8f);
    static readonly Picture usual = Pictures.Get("fight/place-trap");

    /// <summary>The largest distance from the pointer to its target place, in world units.</summary>
    const float Reach = 1.3f;

    readonly Battlefield screen;
    readonly Battlefield.VM vm;
    readonly TrapShelfView shelf;
    readonly SetupPosition[] positions = new SetupPosition[Battleground.TrapPlaceCount];
    BattleDragPreview? preview;
    ITrap? trap;
    Vector2 home;

    public TrapPlacement(Battlefield screen, Battlefield.VM vm, TrapShelfView shelf)
    {
        (this.screen, this.vm, this.shelf) = (screen, vm, shelf);
        (Position, Size) = (behindAll, Vector2.Zero);
        for (var i = 0; i < positions.Length; i++)
        {
            var place = Battleground.GetTrapPosition(i);
            var position = positions[i] = new(i) { Position = new Vector2(place.X, place.Y) - behindAll };
            position.Click.OnClick += _ => Read(position);
            position.Drag.OnBeginDrag += _ => PickUp(position);
            Follow(position.Drag);
        }
        Children = [.. positions.OrderByDescending(position => position.Position.Y)];
        foreach (var niche in shelf.Niches)
        {
            niche.Drag.OnBeginDrag += _ => PickUp(niche);
            Follow(niche.Drag);
        }
    }

    /// <summary>The kind of trap that is being dragged; -1 for none.</summary>
    public int DraggedTrapId { get; private set; } = -1;

    protected override void OnUpdate()
    {
        var target = FindGoal();
        foreach (var position in positions)
        {
            var lying = vm.FindTrap(position.Index);
            position.SetHitArea(lying is null ? null : size);
            var isFree = DraggedTrapId >= 0 && (lying is null || lying == trap);
            position.GroundPicture = isFree ? usual : null;
            position.TrapPicture = lying is null || lying == trap ? null : Pictures.Get(TrapArt.NameOf(lying.ID));
            // Free places between the squads are more visible than those among the units.
            position.Alpha = lying is null && position != target && position.Index < 2 * Battleground.PositionSlotCount ? .5f : 1;
            position.IsLit = DraggedTrapId >= 0 ? isFree && position == target : lying is not null && (position.IsHovered || vm.CurrentOpenTrapInfoView == lying);
        }
    }

    void Follow(Drag2D drag)
    {
        drag.OnDrag += _ =>
        {
            if (DraggedTrapId >= 0)
                preview?.CanvasPosition = Stage!.Pointer.Position;
        };
        drag.OnEndDrag += _ => LetGo();
    }

    void Read(SetupPosition position)
    {
        if (vm.FindTrap(position.Index) is { } lying)
            vm.ToggleInfo(lying);
    }

    void PickUp(SetupPosition position)
    {
        if (vm.FindTrap(position.Index) is { } lying)
            PickUp(lying.ID, position.CanvasPosition, lying);
    }

    void PickUp(TrapShelfView.Niche niche)
    {
        if (niche.Amount > 0)
            PickUp(niche.Id, niche.CanvasCenter);
    }

    /// <param name="id">The kind of trap.</param>
    /// <param name="from">The canvas position to which the trap returns after a refused drop.</param>
    /// <param name="lying">The trap that is moved on the field; null for a new one from the shelf.</param>
    void PickUp(int id, Vector2 from, ITrap? lying = null)
    {
        vm.CloseInfo();
        preview?.CompleteAnimations();
        (DraggedTrapId, trap, home) = (id, lying, from);
        const float Scale = 1.15f * MonoAvatar.FigureScale;
        var picture = new Cutout(TrapArt.NameOf(id)) { Scale = new(Scale) };
        preview = screen.CreateDragPreview(picture, -picture.Picture!.Bounds.Top * Scale);
        Offer(true);
    }

    /// <summary>The free place nearest to the pointer; null if none is close enough.</summary>
    SetupPosition? FindGoal()
    {
        if (DraggedTrapId < 0 || shelf.Contains(Stage!.Pointer.Position))
            return null;
        var pointer = CanvasToChild(Stage.Pointer.Position);
        var nearest = positions.Where(position => vm.FindTrap(position.Index) is var lying && (lying is null || lying == trap))
            .MinBy(position => Vector2.DistanceSquared(position.Position, pointer));
        return nearest is not null && Vector2.Distance(nearest.Position, pointer) < Reach ? nearest : null;
    }

    /// <summary>Also called if the fight starts during a drag. The trap then returns as after any refused drop.</summary>
    void LetGo()
    {
        if (DraggedTrapId < 0)
            return;
        var (id, moved, goal) = (DraggedTrapId, trap, FindGoal());
        var goesBack = moved is not null && shelf.Contains(Stage!.Pointer.Position);
        (DraggedTrapId, trap) = (-1, null);
        Offer(false);
        var isThere = Drop();
        if (isThere)
            Sounds.Play("Artifact_Equip");
        if (!isThere && IsActiveInTree && preview.Exists())
            preview.Return(home, () => { });
        else
            preview?.Destroy();

        bool Drop()
        {
            if (!goesBack || vm.IsBattleStarted)
                return goal is not null && (moved is null ? vm.TryPlaceTrap(id, goal.Index) : vm.TryMove(moved, goal.Index));
            vm.TrapShelf.TakeBack(moved!);
            return true;
        }
    }

    void Offer(bool isOffered)
    {
        shelf.DraggedTrapId = isOffered && trap is null ? DraggedTrapId : -1;
        shelf.IsDropTarget = isOffered && trap is not null;
        foreach (var position in positions)
            position.IsInteractable = isOffered;
    }
}
