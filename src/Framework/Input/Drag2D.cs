namespace Brindlefog.Framework;

/// <summary>Tells of drags that begin on a thing in the world, and of the pointer that only passes over it.</summary>
public sealed class Drag2D : Behaviour
{
    bool isOver;
    bool isHovering;

    public event Action<Drag2D>? OnBeginDrag;

    public event Action<Drag2D>? OnDrag;

    /// <summary>Comes for every begun drag, also when the thing goes away.</summary>
    public event Action<Drag2D>? OnEndDrag;

    public event Action<Drag2D>? OnHoverEnter;

    public event Action<Drag2D>? OnHoverExit;

    public bool IsDragging { get; private set; }

    /// <summary>Where the pointer is, as a position that the thing could have.</summary>
    public Vector2 PointerPosition => Target.Parent!.CanvasToInner(Stage!.Pointer.Position);

    public void AddDragBehaviour(IDragBehaviour behaviour)
    {
        OnBeginDrag += behaviour.OnBeginDrag;
        OnDrag += behaviour.OnDrag;
        OnEndDrag += behaviour.OnEndDrag;
    }

    public void AddHoverBehaviour(IHoverBehaviour behaviour)
    {
        OnHoverEnter += behaviour.OnHoverEnter;
        OnHoverExit += behaviour.OnHoverExit;
    }

    /// <summary>Does something with every thing that is dragged.</summary>
    public interface IDragBehaviour
    {
        void OnBeginDrag(Drag2D thing);

        void OnDrag(Drag2D thing);

        void OnEndDrag(Drag2D thing);
    }

    /// <summary>Does something with the thing over which the pointer passes.</summary>
    public interface IHoverBehaviour
    {
        void OnHoverEnter(Drag2D thing);

        void OnHoverExit(Drag2D thing);
    }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Enter += _ => isOver = true;
        pointer.Exit += _ => isOver = false;
        pointer.BeginDrag += Begin;
        pointer.Drag += _ =>
        {
            if (IsDragging)
                OnDrag?.Invoke(this);
        };
        pointer.EndDrag += _ => End();
    }

    protected override void OnUpdate() => SetHovering(isOver && !Stage!.Pointer.IsHeld);

    protected override void OnDeactivated()
    {
        End();
        SetHovering(false);
    }

    void Begin(PointerEvent e)
    {
        if (!IsActive)
        {
            e.Decline();
            return;
        }
        SetHovering(false);
        IsDragging = true;
        OnBeginDrag?.Invoke(this);
    }

    void End()
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        OnEndDrag?.Invoke(this);
    }

    void SetHovering(bool value)
    {
        if (isHovering == value)
            return;
        isHovering = value;
        (value ? OnHoverEnter : OnHoverExit)?.Invoke(this);
    }
}
