namespace Engine;

/// <summary>
/// Scrolls a content that is larger than the area, by dragging (with inertia and elastic edges) or with the wheel. Unless it has
/// a size of its own, the content is as wide as the area, or as high if it scrolls horizontally.
/// </summary>
public class ScrollArea : Node
{
    /// <summary>Units per notch of the wheel.</summary>
    const float WheelStep = 140;

    /// <summary>How quickly inertia fades: the velocity is multiplied by e^-Friction per second.</summary>
    const float Friction = 3.5f;

    /// <summary>How quickly the content approaches a target or an edge: the distance is multiplied by e^-GlideRate per second.</summary>
    const float GlideRate = 14;

    /// <summary>Units per second. A slower content stops.</summary>
    const float LowestSpeed = 12;

    Vector2 offset;

    /// <summary>Change of <see cref="Offset"/> in units per second.</summary>
    Vector2 velocity;

    Vector2 previousLargestOffset;
    Vector2? target;
    Vector2 draggedInFrame;

    public ScrollArea(ScrollDirection direction = ScrollDirection.Vertical)
    {
        Direction = direction;
        ClipsChildren = true;
        BlocksPointer = true;
        // Without a handler the area wouldn't get the press that stops a movement.
        Pointer.Down = static _ => { };
        Pointer.BeginDrag = BeginDrag;
        Pointer.Drag = Drag;
        Pointer.EndDrag = EndDrag;
        Pointer.Wheel = TurnWheel;
    }

    public ScrollDirection Direction { get; }

    /// <summary>Setting it destroys the previous content.</summary>
    public Node? Content
    {
        get;
        set
        {
            if (field == value)
                return;
            field?.Destroy();
            field = value;
            if (value is null)
                return;
            value.PinnedTo = Direction switch
            {
                ScrollDirection.Vertical when !value.HasExplicitWidth => Anchors.TopEdge,
                ScrollDirection.Horizontal when !value.HasExplicitHeight => Anchors.LeftEdge,
                _ => Anchors.TopLeft,
            };
            value.Pivot = new(0, 1);
            Insert(0, value);
            Offset = Vector2.Zero;
        }
    }

    /// <summary>Called whenever the content moves.</summary>
    public Action? Scrolled { get; set; }

    /// <summary>Whether the player can scroll. Code can in any case.</summary>
    public bool IsEnabled
    {
        get;
        set
        {
            field = value;
            if (!value)
                Stop();
        }
    } = true;

    /// <summary>How far the content is scrolled to the left and up. 0 shows its beginning.</summary>
    public Vector2 Offset
    {
        get => offset;
        set
        {
            Stop();
            Move(Clamp(value));
        }
    }

    /// <summary>The offset that shows the end of the content.</summary>
    public Vector2 LargestOffset => Content is { } content ? Vector2.Max(Vector2.Zero, content.Size - Size) : Vector2.Zero;

    public bool IsDragged { get; private set; }

    /// <summary>Whether the player can scroll now: not if all of the content is visible.</summary>
    public bool CanScroll => IsEnabled && LargestOffset * ScrollAxes != Vector2.Zero;

    /// <summary>Whether the content is being dragged or still moving.</summary>
    public bool IsMoving => IsDragged || target is not null || velocity != Vector2.Zero || Clamp(offset) != offset;

    /// <summary>Stops every movement at the current offset.</summary>
    public void Stop()
    {
        velocity = Vector2.Zero;
        target = null;
    }

    /// <summary>Keeps the visible part in place after the content before it has grown or shrunk. A movement continues.</summary>
    /// <param name="delta">By how much the content has grown.</param>
    public void Shift(Vector2 delta)
    {
        target += delta;
        Move(Clamp(offset + delta));
    }

    /// <summary>Glides to an offset, or jumps there.</summary>
    public void ScrollTo(Vector2 offset, bool atOnce = false)
    {
        if (atOnce)
            Offset = offset;
        else
            (velocity, target) = (Vector2.Zero, Clamp(offset));
    }

    /// <summary>Scrolls as little as needed to show a node of the content.</summary>
    public void ScrollTo(Node node, bool atOnce = false)
    {
        if (Content is not { } content)
            return;
        // In content units from the upper left corner, y downwards.
        var upperLeft = ToContent(new(node.Bounds.Min.X, node.Bounds.Max.Y));
        var lowerRight = ToContent(new(node.Bounds.Max.X, node.Bounds.Min.Y));
        var nearest = Vector2.Min(Vector2.Max(target ?? offset, lowerRight - Size), upperLeft);
        ScrollTo(nearest, atOnce);

        Vector2 ToContent(Vector2 corner) => content.CanvasToLocal(node.LocalToCanvas(corner)) * new Vector2(1, -1);
    }

    protected internal override bool StretchesByDefault => true;

    protected override Vector2 MeasureContent(float width) => Content?.Measure(width) ?? Vector2.Zero;

    protected override void OnUpdate()
    {
        var largest = LargestOffset;
        if (largest != previousLargestOffset)
        {
            // The content has another length: move back into it at once, without the elastic edge.
            previousLargestOffset = largest;
            if (!IsDragged)
                Move(Clamp(offset));
            target = target is { } old ? Clamp(old) : null;
        }
        if (IsDragged)
        {
            // The wheel may have been turned meanwhile. After the release the content mustn't go back there.
            target = null;
            return;
        }
        // A press on anything inside stops the movement.
        if (Stage!.Pointer.Pressed is { } pressed && pressed.IsSelfOrDescendantOf(this))
            Stop();
        var seconds = Stage.Loop.RealDeltaTime;
        if (seconds <= 0)
            return;
        if (target is { } end)
        {
            var next = Vector2.Lerp(offset, end, 1 - MathF.Exp(-GlideRate * seconds));
            var hasArrived = Vector2.Distance(next, end) < .5f;
            Move(hasArrived ? end : next);
            if (hasArrived)
                target = null;
            return;
        }
        if (velocity == Vector2.Zero && Clamp(offset) == offset)
            return;
        var moved = offset + velocity * seconds;
        var clamped = Clamp(moved);
        // Beyond an edge the content slows down quickly and comes back.
        var isBeyondEdge = moved != clamped;
        velocity *= MathF.Exp(-(isBeyondEdge ? GlideRate : Friction) * seconds);
        if (velocity.Length() < LowestSpeed)
            velocity = Vector2.Zero;
        if (isBeyondEdge)
            moved = Vector2.Lerp(moved, clamped, 1 - MathF.Exp(-GlideRate * seconds));
        Move(velocity == Vector2.Zero && Vector2.Distance(moved, clamped) < .5f ? clamped : moved);
    }

    protected override void OnDeactivated()
    {
        Stop();
        Move(Clamp(offset));
    }

    /// <summary>1 for each axis along which the content scrolls, 0 for the other.</summary>
    Vector2 ScrollAxes => new(Direction == ScrollDirection.Vertical ? 0 : 1, Direction == ScrollDirection.Horizontal ? 0 : 1);

    void BeginDrag(PointerEvent e)
    {
        var isAcrossDirection = Direction == ScrollDirection.Vertical && Math.Abs(e.Delta.X) > Math.Abs(e.Delta.Y)
            || Direction == ScrollDirection.Horizontal && Math.Abs(e.Delta.Y) > Math.Abs(e.Delta.X);
        if (!CanScroll || (isAcrossDirection && FindAncestor<ScrollArea>() is not null))
        {
            e.Decline();
            return;
        }
        Stop();
        draggedInFrame = Vector2.Zero;
        IsDragged = true;
    }

    void Drag(PointerEvent e)
    {
        if (!IsDragged)
            return;
        var delta = (CanvasToLocal(e.Position) - CanvasToLocal(e.Position - e.Delta)) * new Vector2(-1, 1) * ScrollAxes;
        // Beyond an edge the content moves half as far as the pointer.
        if (Clamp(offset) != offset)
            delta /= 2;
        Move(offset + delta);
        draggedInFrame += delta;
    }

    void EndDrag(PointerEvent e)
    {
        IsDragged = false;
        if (e.IsCanceled)
            velocity = Vector2.Zero;
    }

    protected override void OnLateUpdate()
    {
        if (!IsDragged || Stage!.Loop.RealDeltaTime is not (> 0 and var seconds))
            return;
        // The smoothed speed of the drag becomes the inertia.
        velocity = Vector2.Lerp(velocity, draggedInFrame / seconds, .4f);
        draggedInFrame = Vector2.Zero;
    }

    void TurnWheel(PointerEvent e)
    {
        var notches = Direction == ScrollDirection.Horizontal && e.WheelDelta.X == 0
            ? new Vector2(-e.WheelDelta.Y, 0)
            : e.WheelDelta * new Vector2(1, -1);
        var from = target ?? Clamp(offset);
        var to = Clamp(from + notches * WheelStep * ScrollAxes);
        if (!IsEnabled || to == from)
            e.Decline();
        else
            ScrollTo(to);
    }

    void Move(Vector2 newOffset)
    {
        if (newOffset == offset)
            return;
        offset = newOffset;
        if (Content is { } content)
            content.Position = new(-offset.X, offset.Y);
        Scrolled?.Invoke();
    }

    Vector2 Clamp(Vector2 offset) => Vector2.Max(Vector2.Zero, Vector2.Min(offset, LargestOffset)) * ScrollAxes;
}
