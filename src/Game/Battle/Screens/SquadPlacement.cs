namespace Brindlefog;

/// <summary>
/// The places of one side before the fight. The player's units can be dragged to other places. All units can be clicked for
/// information.
/// </summary>
sealed class SquadPlacement : Node
{
    /// <summary>Behind all units, because they must cover the places.</summary>
    static readonly Vector2 behindAll = new(0, 2 * Battleground.Top);

    /// <summary>The drop areas touch, so that there are no gaps between them.</summary>
    static readonly Vector2 room = new(Battleground.ColumnSpacing, Battleground.RowSpacing);

    static readonly Picture usual = Pictures.Get("fight/place"), free = Pictures.Get("fight/place-free");

    readonly Battlefield screen;
    readonly Battlefield.VM vm;
    readonly bool isPlayer;
    readonly SetupPosition[] positions = new SetupPosition[Battleground.PositionSlotCount];
    SetupPosition? target;
    ISquadMember? unit;
    BattleDragPreview? preview;

    public SquadPlacement(Battlefield screen, Battlefield.VM vm, bool isPlayer)
    {
        (this.screen, this.vm, this.isPlayer) = (screen, vm, isPlayer);
        (Position, Size) = (behindAll, Vector2.Zero);
        for (var i = 0; i < positions.Length; i++)
        {
            var place = Battleground.GetUnitPosition(i, isPlayer);
            var position = positions[i] = new(i, room) { Position = new Vector2(place.X, place.Y) - behindAll };
            position.Click.OnClick += _ => Read(position);
            position.Drag.OnBeginDrag += _ => PickUp(position);
            position.Drag.OnDrag += _ => MovePreview();
            position.Drag.OnEndDrag += _ => LetGo();
            position.Drop.OnEnter += _ => target = position;
            position.Drop.OnExit += _ => target = target == position ? null : target;
        }
        // The frontmost unit receives the click.
        Children = [.. positions.OrderByDescending(position => position.Position.Y)];
    }

    protected override void OnUpdate()
    {
        foreach (var position in positions)
        {
            var standing = vm.FindUnit(position.Index, isPlayer);
            position.SetHitArea(standing is { CanInteract: true } ? SizeOf(standing) : null);
            var isFree = unit is not null && (standing is null || standing == unit);
            position.GroundPicture = !isPlayer ? null : isFree ? free : usual;
            position.IsLit = unit is not null
                ? isFree && position == target
                : position.IsHovered || (standing is not null && vm.CurrentOpenAvatarInfoView == standing) || (isPlayer && vm.HighlightedPosition == position.Index);
        }
    }

    protected override void OnDeactivated() => target = null;

    /// <summary>Excludes the tip of the hat, because the next unit's face begins there.</summary>
    Vector2 SizeOf(ISquadMember standing) => new(1.33f, .9f * (screen.World.Find(standing)?.Top ?? 160) / WorldCanvas.UnitsPerWorldUnit + .2f);

    void Read(SetupPosition position)
    {
        if (vm.FindUnit(position.Index, isPlayer) is { CanInteract: true } standing)
            vm.ToggleInfo(standing);
    }

    void PickUp(SetupPosition position)
    {
        vm.CloseInfo();
        if (!isPlayer || vm.FindUnit(position.Index, isPlayer) is not { CanInteract: true } standing || screen.World.Find(standing) is not { } figure)
            return;
        // Finishes the flight of a unit that is still returning.
        preview?.CompleteAnimations();
        (unit, target) = (standing, null);
        figure.IsVisible = false;
        preview = screen.CreateDragPreview(figure.Copy(), figure.Top);
        foreach (var place in positions)
            place.IsInteractable = true;
    }

    void MovePreview()
    {
        if (unit is not null)
            preview?.CanvasPosition = Stage!.Pointer.Position;
    }

    /// <summary>Also called if the fight starts during a drag. The unit then returns as after any refused drop.</summary>
    void LetGo()
    {
        if (unit is not { } dropped || screen.World.Find(dropped) is not { } figure)
            return;
        unit = null;
        var goal = target;
        foreach (var place in positions)
            place.IsInteractable = false;
        if (goal is not null && vm.TryMove(dropped, goal.Index))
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
