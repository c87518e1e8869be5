namespace Brindlefog.Framework;

/// <summary>
/// Makes its parent draggable. A drag in a direction that is switched off goes to the nodes around it, so that an upward drag on a card
/// scrolls the list. If that list can't scroll, all directions pick the item up.
/// </summary>
public sealed class DragUI : Behaviour
{
    readonly List<IDragBehaviour> behaviours = [];

    public event Action<DragUI, PointerEvent>? OnDragBegin;

    public event Action<DragUI, PointerEvent>? OnDragging;

    /// <summary>The pointer event is null if the drag ended because the item was deactivated.</summary>
    public event Action<DragUI, PointerEvent?>? OnDragEnd;

    public event Action<DragUI, PointerEvent>? OnClick;

    public bool EnableDrag { get; set; } = true;

    public bool EnableClick { get; set; } = true;

    /// <summary>Whether a drag that starts sideways picks the item up.</summary>
    public bool HorizontalStartDrag { get; set; } = true;

    /// <summary>Whether a drag that starts up or down picks the item up.</summary>
    public bool VerticalStartDrag { get; set; } = true;

    /// <summary>Angle of the sectors to the left and to the right that count as sideways, in degrees.</summary>
    public float HorizontalDragAngle { get; set; } = 90;

    public bool IsDraggingObject { get; private set; }

    public Node Item => Target;

    public void AddDragBehaviour(IDragBehaviour behaviour) => behaviours.Add(behaviour);

    /// <summary>Called for every drag, before the events are raised.</summary>
    public interface IDragBehaviour
    {
        void OnBeginDrag(DragUI item);

        void OnDrag(DragUI item);

        void OnEndDrag(DragUI item);
    }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.BeginDrag += Begin;
        pointer.Drag += Move;
        pointer.EndDrag += End;
        pointer.Click += Click;
    }

    protected override void OnDeactivated() => End(null);

    void Begin(PointerEvent e)
    {
        var isDirectionEnabled = IsHorizontal(e) ? HorizontalStartDrag : VerticalStartDrag;
        var canPickUp = isDirectionEnabled || Target.FindAncestor<ScrollArea>() is { CanScroll: false };
        if (!IsActiveInTree || !EnableDrag || !canPickUp)
        {
            e.Decline();
            return;
        }
        foreach (var behaviour in behaviours)
            behaviour.OnBeginDrag(this);
        IsDraggingObject = true;
        OnDragBegin?.Invoke(this, e);
    }

    void Move(PointerEvent e)
    {
        if (!IsDraggingObject)
            return;
        foreach (var behaviour in behaviours)
            behaviour.OnDrag(this);
        OnDragging?.Invoke(this, e);
    }

    void End(PointerEvent? e)
    {
        if (!IsDraggingObject)
            return;
        IsDraggingObject = false;
        foreach (var behaviour in behaviours)
            behaviour.OnEndDrag(this);
        OnDragEnd?.Invoke(this, e);
    }

    void Click(PointerEvent e)
    {
        if (IsActiveInTree && EnableClick)
            OnClick?.Invoke(this, e);
    }

    bool IsHorizontal(PointerEvent e)
    {
        var angle = MathF.Abs(MathF.Atan2(e.Delta.Y, e.Delta.X)) * 180 / MathF.PI;
        return MathF.Min(angle, 180 - angle) < HorizontalDragAngle / 2;
    }
}
