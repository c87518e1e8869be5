namespace Brindlefog.Utilities;

/// <summary>
/// An item of something that scrolls. The pointer moves the list until it leaves the item behind, or holds still on it for a
/// while; then the item is picked up. A short touch is a click.
/// </summary>
public class ScrollableDragDropItem : DragDropItem
{
    /// <summary>Whoever lets go so near has changed his mind.</summary>
    const float LeastWay = 20;

    Vector2 press, pressDelta, lastPosition;
    double dragDelay, autoDrag;
    float autoDragDelta;
    bool isPressed;

    public ScrollableDragDropItem(Func<Node> copy, Node dragDropRoot) : base(copy, dragDropRoot)
    {
        Pointer.Down = e => OnPointerDown(e.Position);
        Pointer.Up = e =>
        {
            if (e.IsLost)
                Cancel();
            else
                OnPointerUp(e.Position);
        };
    }

    public event Action<ScrollableDragDropItem>? EventClicked;

    public event Action<ScrollableDragDropItem>? EventDropped;

    /// <summary>What scrolls: the nearest one around the item.</summary>
    public IScrollable? Scrollable { get; set; }

    /// <summary>Seconds after the press before a way counts.</summary>
    public double DragMinDelay { get; init; }

    /// <summary>Seconds of holding still that pick it up; 0 for never.</summary>
    public double AutoDragTimer { get; init; }

    /// <summary>How much a still pointer trembles.</summary>
    public float AutoDragThreshold { get; init; } = 5;

    /// <summary>How far a click may go astray.</summary>
    public float ClickLeashRange { get; init; } = 5;

    public bool EnableDragging
    {
        get;
        set
        {
            field = value;
            if (value)
                return;
            DropHandle();
            isPressed = false;
        }
    } = true;

    bool IsHeldStill => AutoDragTimer > 0 && autoDrag <= 0 && autoDragDelta <= AutoDragThreshold;

    protected override void OnCreated() => Scrollable ??= FindAbove<IScrollable>();

    /// <summary>What happens with the pointer is decided once a frame.</summary>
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
        dragDelay -= Stage.Loop.RealDeltaTime;
        autoDrag -= Stage.Loop.RealDeltaTime;
        autoDragDelta += Vector2.Distance(pointer, lastPosition);
        lastPosition = pointer;
        if (DragPointer.Exists())
        {
            Follow(pointer);
            return;
        }
        // Where the list has carried the item along, it hasn't been left behind.
        var way = CountedWay(pressDelta + CanvasPosition - pointer);
        if ((dragDelay > 0 || way.Length() < MathF.Max(DragDropThreshold, Engine.Pointer.DragDistance)) && !IsHeldStill)
            return;
        Scrollable?.OnPointerUp();
        InstantiateHandle(pointer);
    }

    /// <summary>One that is switched off while it is held is let go there.</summary>
    protected override void OnDeactivated()
    {
        if (!isPressed)
            return;
        isPressed = false;
        EndDrag(lastPosition);
    }

    void OnPointerDown(Vector2 pointer)
    {
        (press, lastPosition, pressDelta) = (pointer, pointer, pointer - CanvasPosition);
        (dragDelay, autoDrag, autoDragDelta) = (DragMinDelay, AutoDragTimer, 0);
        isPressed = true;
        Scrollable?.OnPointerDown();
    }

    void OnPointerUp(Vector2 pointer)
    {
        if (!isPressed)
            return;
        isPressed = false;
        Scrollable?.OnPointerUp();
        if (!DragPointer.Exists())
        {
            if (Vector2.Distance(press, pointer) < ClickLeashRange && !IsHeldStill)
                EventClicked?.Invoke(this);
            return;
        }
        if (Vector2.Distance(pressDelta + CanvasPosition, pointer) > LeastWay)
            EndDrag(pointer);
        else
            DropHandle();
    }
}
