namespace Brindlefog.Framework;

/// <summary>Raises events when its parent in the world is dragged or hovered.</summary>
public sealed class Drag2D : Behaviour
{
    bool isPointerOver;

    /// <summary>Whether the pointer is over the node and not held down.</summary>
    bool isHovering;

    public event Action<Drag2D>? OnBeginDrag;

    public event Action<Drag2D>? OnDrag;

    /// <summary>Raised once for every drag that began, even if the node is deactivated meanwhile.</summary>
    public event Action<Drag2D>? OnEndDrag;

    public event Action<Drag2D>? OnHoverEnter;

    public event Action<Drag2D>? OnHoverExit;

    public bool IsDragging { get; private set; }

    /// <summary>The position of the pointer in the coordinates of the node's parent.</summary>
    public Vector2 PointerPosition => Target.Parent!.CanvasToChild(Stage!.Pointer.Position);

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

    public interface IDragBehaviour
    {
        void OnBeginDrag(Drag2D item);

        void OnDrag(Drag2D item);

        void OnEndDrag(Drag2D item);
    }

    public interface IHoverBehaviour
    {
        void OnHoverEnter(Drag2D item);

        void OnHoverExit(Drag2D item);
    }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Enter += _ => isPointerOver = true;
        pointer.Exit += _ => isPointerOver = false;
        pointer.BeginDrag += Begin;
        pointer.Drag += _ =>
        {
            if (IsDragging)
                OnDrag?.Invoke(this);
        };
        pointer.EndDrag += _ => End();
    }

    protected override void OnUpdate() => SetHovering(isPointerOver && !Stage!.Pointer.IsHeld);

    protected override void OnDeactivated()
    {
        End();
        SetHovering(false);
    }

    void Begin(PointerEvent e)
    {
        if (!IsActiveInTree)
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
