namespace Brindlefog.Framework;

/// <summary>
/// Raises events when something is dragged over its parent in the world or dropped there. The dragged node must have
/// <see cref="Node.IgnoresPointer"/> set.
/// </summary>
public sealed class Drop2D : Behaviour
{
    bool isOver;
    bool isInside;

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
            isOver = true;
            Refresh();
        };
        pointer.Exit += _ =>
        {
            isOver = false;
            Refresh();
        };
        pointer.Drop += _ =>
        {
            if (!IsActiveInTree)
                return;
            // A quick drag can begin, arrive and end within one frame.
            SetInside(true);
            OnDrop?.Invoke(this);
        };
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDeactivated() => SetInside(false);

    void Refresh() => SetInside(isOver && IsActiveInTree && Stage!.Pointer.Dragged is not null);

    void SetInside(bool value)
    {
        if (isInside == value)
            return;
        isInside = value;
        (value ? OnEnter : OnExit)?.Invoke(this);
    }
}
