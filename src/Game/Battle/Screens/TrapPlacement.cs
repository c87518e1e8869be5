namespace Brindlefog;

/// <summary>
/// Lets the player drag traps from the shelf to the field, to another place and back. The places are only visible during a drag.
/// </summary>
sealed class TrapPlacement : Node
{
    /// <summary>Behind all units, because they must cover the places.</summary>
    static readonly Vector2 originBehindUnits = new(0, 2 * Battleground.Top);

    static readonly Vector2 hitSize = new(.9f, .8f);
    static readonly Picture placePicture = Pictures.Get("fight/place-trap");

    /// <summary>The largest distance from the pointer to its target place, in world units.</summary>
    const float MaxDropDistance = 1.3f;

    /// <summary>Slightly larger than on the ground.</summary>
    const float DraggedScale = 1.15f * MonoAvatar.FigureScale;

    readonly Battlefield screen;
    readonly Battlefield.VM vm;
    readonly TrapShelfView shelf;
    readonly SetupPosition[] positions = new SetupPosition[Battleground.TrapPlaceCount];
    BattleDragPreview? preview;

    /// <summary>The trap that is being moved on the field; null for a new one from the shelf.</summary>
    ITrap? draggedTrap;

    Vector2 returnPosition;

    public TrapPlacement(Battlefield screen, Battlefield.VM vm, TrapShelfView shelf)
    {
        (this.screen, this.vm, this.shelf) = (screen, vm, shelf);
        (Position, Size) = (originBehindUnits, Vector2.Zero);
        for (var i = 0; i < positions.Length; i++)
        {
            var trapPosition = Battleground.GetTrapPosition(i);
            var position = positions[i] = new(i) { Position = new Vector2(trapPosition.X, trapPosition.Y) - originBehindUnits };
            position.Click.OnClick += _ => ToggleInfo(position);
            position.Drag.OnBeginDrag += _ => BeginDrag(position);
            FollowDrag(position.Drag);
        }
        Children = [.. positions.OrderByDescending(position => position.Position.Y)];
        foreach (var niche in shelf.Niches)
        {
            niche.Drag.OnBeginDrag += _ => BeginDrag(niche);
            FollowDrag(niche.Drag);
        }
    }

    /// <summary>The kind of trap that is being dragged; -1 for none.</summary>
    public int DraggedTrapId { get; private set; } = -1;

    protected override void OnUpdate()
    {
        var target = FindDropTarget();
        foreach (var position in positions)
        {
            var placedTrap = vm.FindTrap(position.Index);
            position.SetHitArea(placedTrap is null ? null : hitSize);
            var isFree = DraggedTrapId >= 0 && IsFree(placedTrap);
            position.GroundPicture = isFree ? placePicture : null;
            position.TrapPicture = IsFree(placedTrap) ? null : Pictures.Get(TrapArt.NameOf(placedTrap!.ID));
            // Free places between the squads are more visible than those among the units.
            position.Alpha = placedTrap is null && position != target && position.Index < 2 * Battleground.PositionSlotCount ? .5f : 1;
            position.IsLit = DraggedTrapId >= 0
                ? isFree && position == target
                : placedTrap is not null && (position.IsHovered || vm.CurrentOpenTrapInfoView == placedTrap);
        }
    }

    void FollowDrag(Drag2D drag)
    {
        drag.OnDrag += _ =>
        {
            if (DraggedTrapId >= 0)
                preview?.CanvasPosition = Stage!.Pointer.Position;
        };
        drag.OnEndDrag += _ => EndDrag();
    }

    void ToggleInfo(SetupPosition position)
    {
        if (vm.FindTrap(position.Index) is { } placedTrap)
            vm.ToggleInfo(placedTrap);
    }

    void BeginDrag(SetupPosition position)
    {
        if (vm.FindTrap(position.Index) is { } placedTrap)
            BeginDrag(placedTrap.ID, position.CanvasPosition, placedTrap);
    }

    void BeginDrag(TrapShelfView.Niche niche)
    {
        if (niche.Amount > 0)
            BeginDrag(niche.Id, niche.CanvasCenter);
    }

    /// <param name="id">The kind of trap.</param>
    /// <param name="startPosition">The canvas position to which the trap returns after a refused drop.</param>
    /// <param name="placedTrap">The trap that is moved on the field; null for a new one from the shelf.</param>
    void BeginDrag(int id, Vector2 startPosition, ITrap? placedTrap = null)
    {
        vm.CloseInfo();
        preview?.CompleteAnimations();
        (DraggedTrapId, draggedTrap, returnPosition) = (id, placedTrap, startPosition);
        var picture = new Cutout(TrapArt.NameOf(id)) { Scale = new(DraggedScale) };
        preview = screen.CreateDragPreview(picture, -picture.Picture!.Bounds.Top * DraggedScale);
        ShowPlaces(true);
    }

    /// <summary>Whether a place with this trap is free. The dragged trap has left its place.</summary>
    bool IsFree(ITrap? placedTrap) => placedTrap is null || placedTrap == draggedTrap;

    /// <summary>The free place nearest to the pointer; null if none is close enough.</summary>
    SetupPosition? FindDropTarget()
    {
        if (DraggedTrapId < 0 || shelf.Contains(Stage!.Pointer.Position))
            return null;
        var pointer = CanvasToChild(Stage.Pointer.Position);
        var nearest = positions.Where(position => IsFree(vm.FindTrap(position.Index)))
            .MinBy(position => Vector2.DistanceSquared(position.Position, pointer));
        return nearest is not null && Vector2.Distance(nearest.Position, pointer) < MaxDropDistance ? nearest : null;
    }

    /// <summary>Also called if the fight starts during a drag. The trap then returns as after any refused drop.</summary>
    void EndDrag()
    {
        if (DraggedTrapId < 0)
            return;
        var (id, trap, dropTarget) = (DraggedTrapId, draggedTrap, FindDropTarget());
        var returnsToShelf = trap is not null && shelf.Contains(Stage!.Pointer.Position);
        (DraggedTrapId, draggedTrap) = (-1, null);
        ShowPlaces(false);
        var wasDropped = TryDrop();
        if (wasDropped)
            Sounds.Play("Artifact_Equip");
        if (!wasDropped && IsActiveInTree && preview.Exists())
            preview.Return(returnPosition);
        else
            preview?.Destroy();

        bool TryDrop()
        {
            if (returnsToShelf && !vm.IsBattleStarted)
            {
                vm.TrapShelf.TakeBack(trap!);
                return true;
            }
            return dropTarget is not null && (trap is null ? vm.TryPlaceTrap(id, dropTarget.Index) : vm.TryMove(trap, dropTarget.Index));
        }
    }

    void ShowPlaces(bool areShown)
    {
        shelf.DraggedTrapId = areShown && draggedTrap is null ? DraggedTrapId : -1;
        shelf.IsDropTarget = areShown && draggedTrap is not null;
        foreach (var position in positions)
            position.AcceptsDrops = areShown;
    }
}
