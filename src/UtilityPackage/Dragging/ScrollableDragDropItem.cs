namespace Brindlefog.Utilities;

/// <summary>
/// A draggable item in a scrolling list. The pointer scrolls the list until it has moved away from the item, or has been held still on it
/// for a while. Then the item is picked up. A short press is a click.
/// </summary>
public class ScrollableDragDropItem : DragDropItem
{
    /// <summary>An item that is released closer than this to its place isn't dropped.</summary>
    const float MinDropDistance = 20;

    Vector2 pressPosition, pressOffset, previousPosition;

    /// <summary>Seconds until a movement, or holding still, can pick the item up.</summary>
    double moveCountdown, holdCountdown;

    float movedDistance;
    bool isPressed;

    public ScrollableDragDropItem(Func<Node> copy, Node dragDropRoot) : base(copy, dragDropRoot)
    {
        Pointer.Down = e => OnPointerDown(e.Position);
        Pointer.Up = e =>
        {
            if (e.IsCanceled)
                Cancel();
            else
                OnPointerUp(e.Position);
        };
    }

    public event Action<ScrollableDragDropItem>? EventClicked;

    public event Action<ScrollableDragDropItem>? EventDropped;

    /// <summary>The list around the item; by default the nearest one.</summary>
    public IScrollable? Scrollable { get; set; }

    /// <summary>Seconds after the press before a movement can pick the item up.</summary>
    public double DragMinDelay { get; init; }

    /// <summary>Seconds of holding still after which the item is picked up; 0 for never.</summary>
    public double AutoDragTimer { get; init; }

    /// <summary>How far the pointer may move in total while it is held still.</summary>
    public float AutoDragThreshold { get; init; } = 5;

    /// <summary>How far the pointer may move during a click.</summary>
    public float ClickLeashRange { get; init; } = 5;

    public bool EnableDragging
    {
        get;
        set
        {
            field = value;
            if (value)
                return;
            DestroyHandle();
            isPressed = false;
        }
    } = true;

    bool IsHeldStill => AutoDragTimer > 0 && holdCountdown <= 0 && movedDistance <= AutoDragThreshold;

    protected override void OnCreated() => Scrollable ??= FindAncestor<IScrollable>();

    /// <summary>Empty, because <see cref="OnUpdate"/> handles the drag once per frame.</summary>
    protected override void OnBeginDrag(Vector2 pointer) { }

    protected override void OnDrag(Vector2 pointer) { }

    protected override void OnEndDrag(Vector2 pointer) { }

    protected override void Cancel()
    {
        base.Cancel();
        isPressed = false;
        Scrollable?.OnPointerUp();
    }

    protected override void OnDrop(Vector2 pointer)
    {
        if (!EnableDragging)
            return;
        EventDropped?.Invoke(this);
        base.OnDrop(pointer);
    }

    protected override void OnUpdate()
    {
        if (!isPressed || !EnableDragging)
            return;
        var pointer = Stage!.Pointer.Position;
        moveCountdown -= Stage.Loop.RealDeltaTime;
        holdCountdown -= Stage.Loop.RealDeltaTime;
        var hasMoved = pointer != previousPosition;
        movedDistance += Vector2.Distance(pointer, previousPosition);
        previousPosition = pointer;
        if (DragPointer.Exists())
        {
            if (hasMoved)
                Follow(pointer);
            return;
        }
        // Measured from the item, because scrolling moves the item along with the pointer.
        var delta = GetAllowedDelta(pressOffset + CanvasPosition - pointer);
        var isPulledAway = moveCountdown <= 0 && delta.Length() >= MathF.Max(DragDropThreshold, Engine.Pointer.DragDistance);
        if (!isPulledAway && !IsHeldStill)
            return;
        Scrollable?.OnPointerUp();
        InstantiateHandle(pointer);
        Follow(pointer);
    }

    /// <summary>Drops an item that is deactivated while it is dragged.</summary>
    protected override void OnDeactivated()
    {
        if (!isPressed)
            return;
        isPressed = false;
        EndDrag(previousPosition);
    }

    void OnPointerDown(Vector2 pointer)
    {
        (pressPosition, previousPosition, pressOffset) = (pointer, pointer, pointer - CanvasPosition);
        (moveCountdown, holdCountdown, movedDistance) = (DragMinDelay, AutoDragTimer, 0);
        isPressed = true;
        Scrollable?.OnPointerDown();
    }

    void OnPointerUp(Vector2 pointer)
    {
        // Also if dragging was disabled since the press. Otherwise the list would follow the pointer forever.
        Scrollable?.OnPointerUp();
        if (!isPressed)
            return;
        isPressed = false;
        if (!DragPointer.Exists())
        {
            if (Vector2.Distance(pressPosition, pointer) < ClickLeashRange && !IsHeldStill)
                EventClicked?.Invoke(this);
            return;
        }
        if (Vector2.Distance(pressOffset + CanvasPosition, pointer) > MinDropDistance)
            EndDrag(pointer);
        else
            DestroyHandle();
    }
}
