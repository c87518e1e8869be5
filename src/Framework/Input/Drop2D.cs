namespace Brindlefog.Framework;

/// <summary>
/// Raises events when something is dragged over its parent in the world or dropped there. The dragged node must have
/// <see cref="Node.IgnoresPointer"/> set.
/// </summary>
public sealed class Drop2D : Behaviour
{
    bool isPointerOver;
    bool isDragOver;

    public event Action<Drop2D>? OnEnter;

    /// <summary>Also raised after a drop, and when the node is deactivated.</summary>
    public event Action<Drop2D>? OnExit;

    public event Action<Drop2D>? OnDrop;

    public void AddDropBehaviour(IDropBehaviour behaviour)
    {
        OnEnter += _ => behaviour.OnEnter();
        OnExit += _ => behaviour.OnExit();
    }

    public interface IDropBehaviour
    {
        void OnEnter();

        void OnExit();
    }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Enter += _ =>
        {
            isPointerOver = true;
            Refresh();
        };
        pointer.Exit += _ =>
        {
            isPointerOver = false;
            Refresh();
        };
        pointer.Drop += _ =>
        {
            if (!IsActiveInTree)
                return;
            // A quick drag can begin, arrive and end within one frame.
            SetDragOver(true);
            OnDrop?.Invoke(this);
        };
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDeactivated() => SetDragOver(false);

    void Refresh() => SetDragOver(isPointerOver && IsActiveInTree && Stage!.Pointer.Dragged is not null);

    void SetDragOver(bool value)
    {
        if (isDragOver == value)
            return;
        isDragOver = value;
        (value ? OnEnter : OnExit)?.Invoke(this);
    }
}
