namespace Brindlefog.Framework;

/// <summary>Tells of things that are dragged over a place in the world and let go there. What is dragged must let the pointer through.</summary>
public sealed class Drop2D : Behaviour
{
    bool isOver;
    bool isInside;

    public event Action<Drop2D>? OnEnter;

    /// <summary>Also after a drop, and when the place is switched off.</summary>
    public event Action<Drop2D>? OnExit;

    public event Action<Drop2D>? OnDrop;

    public void AddDropBehaviour(IDropBehaviour behaviour)
    {
        OnEnter += _ => behaviour.OnEnter();
        OnExit += _ => behaviour.OnExit();
    }

    /// <summary>Does something with a place when things come near or leave.</summary>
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
            if (!IsActive)
                return;
            // A flick begins, arrives and ends within a frame.
            SetInside(true);
            OnDrop?.Invoke(this);
        };
    }

    protected override void OnUpdate() => Refresh();

    protected override void OnDeactivated() => SetInside(false);

    void Refresh() => SetInside(isOver && IsActive && Stage!.Pointer.Dragged is not null);

    void SetInside(bool value)
    {
        if (isInside == value)
            return;
        isInside = value;
        (value ? OnEnter : OnExit)?.Invoke(this);
    }
}
