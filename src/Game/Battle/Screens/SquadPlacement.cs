namespace Brindlefog;

/// <summary>
/// The places of one side before the fight. The player's units can be dragged to other places. All units can be clicked for
/// information.
/// </summary>
sealed class SquadPlacement : Node
{
    const float HitAreaWidth = 1.33f;

    /// <summary>For a unit whose figure isn't on the field.</summary>
    const float DefaultUnitHeight = 160;

    /// <summary>Behind all units, because they must cover the places.</summary>
    static readonly Vector2 originBehindUnits = new(0, 2 * Battleground.Top);

    /// <summary>The drop areas touch, so that there are no gaps between them.</summary>
    static readonly Vector2 dropSize = new(Battleground.ColumnSpacing, Battleground.RowSpacing);

    static readonly Picture placePicture = Pictures.Get("fight/place"), freePlacePicture = Pictures.Get("fight/place-free");

    readonly Battlefield screen;
    readonly Battlefield.VM vm;
    readonly bool isPlayer;
    readonly SetupPosition[] positions = new SetupPosition[Battleground.PositionSlotCount];
    SetupPosition? target;
    ISquadMember? draggedUnit;
    BattleDragPreview? preview;

    public SquadPlacement(Battlefield screen, Battlefield.VM vm, bool isPlayer)
    {
        (this.screen, this.vm, this.isPlayer) = (screen, vm, isPlayer);
        (Position, Size) = (originBehindUnits, Vector2.Zero);
        for (var i = 0; i < positions.Length; i++)
        {
            var unitPosition = Battleground.GetUnitPosition(i, isPlayer);
            var position = positions[i] = new(i, dropSize) { Position = new Vector2(unitPosition.X, unitPosition.Y) - originBehindUnits };
            position.Click.OnClick += _ => ToggleInfo(position);
            position.Drag.OnBeginDrag += _ => BeginDrag(position);
            position.Drag.OnDrag += _ => MovePreview();
            position.Drag.OnEndDrag += _ => EndDrag();
            position.Drop.OnEnter += _ => target = position;
            position.Drop.OnExit += _ =>
            {
                // The pointer may already be over the next place.
                if (target == position)
                    target = null;
            };
        }
        // Where units overlap, the frontmost one receives the click.
        Children = [.. positions.OrderByDescending(position => position.Position.Y)];
    }

    protected override void OnUpdate()
    {
        foreach (var position in positions)
        {
            var occupant = vm.FindUnit(position.Index, isPlayer);
            position.SetHitArea(occupant is { CanInteract: true } ? GetHitAreaSize(occupant) : null);
            var isFree = draggedUnit is not null && (occupant is null || occupant == draggedUnit);
            position.GroundPicture = !isPlayer ? null : isFree ? freePlacePicture : placePicture;
            position.IsLit = draggedUnit is not null
                ? isFree && position == target
                : position.IsHovered
                    || (occupant is not null && vm.CurrentOpenAvatarInfoView == occupant)
                    || (isPlayer && vm.HighlightedPosition == position.Index);
        }
    }

    protected override void OnDeactivated() => target = null;

    /// <summary>Excludes the tip of the hat, because the next unit's face begins there.</summary>
    Vector2 GetHitAreaSize(ISquadMember occupant) =>
        new(HitAreaWidth, .9f * (screen.World.Find(occupant)?.Top ?? DefaultUnitHeight) / WorldCanvas.UnitsPerWorldUnit + SetupPosition.HitAreaBelowGround);

    void ToggleInfo(SetupPosition position)
    {
        if (vm.FindUnit(position.Index, isPlayer) is { CanInteract: true } occupant)
            vm.ToggleInfo(occupant);
    }

    void BeginDrag(SetupPosition position)
    {
        vm.CloseInfo();
        if (!isPlayer || vm.FindUnit(position.Index, isPlayer) is not { CanInteract: true } occupant || screen.World.Find(occupant) is not { } figure)
            return;
        // Finishes the flight of a unit that is still returning.
        preview?.CompleteAnimations();
        (draggedUnit, target) = (occupant, null);
        figure.IsVisible = false;
        preview = screen.CreateDragPreview(figure.CreateDragCopy(), figure.Top);
        foreach (var other in positions)
            other.AcceptsDrops = true;
    }

    void MovePreview()
    {
        if (draggedUnit is not null)
            preview?.CanvasPosition = Stage!.Pointer.Position;
    }

    /// <summary>Also called if the fight starts during a drag. The unit then returns as after any refused drop.</summary>
    void EndDrag()
    {
        if (draggedUnit is not { } unit || screen.World.Find(unit) is not { } figure)
            return;
        draggedUnit = null;
        var dropTarget = target;
        foreach (var position in positions)
            position.AcceptsDrops = false;
        if (dropTarget is not null && vm.TryMove(unit, dropTarget.Index))
        {
            preview?.Destroy();
            figure.IsVisible = true;
            figure.Land();
            Sounds.Play("Artifact_Equip");
        }
        else if (IsActiveInTree && preview.Exists())
            preview.Return(screen.World.WorldToCanvas(figure.Position), () => figure.IsVisible = true);
        else
        {
            preview?.Destroy();
            figure.IsVisible = true;
        }
        preview = preview.Exists() ? preview : null;
    }
}
