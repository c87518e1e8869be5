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
        pointer.Enter += _ => isOver = true;
        pointer.Exit += _ => isOver = false;
        pointer.Drop += _ =>
        {
            if (IsActive)
                OnDrop?.Invoke(this);
        };
    }

    protected override void OnUpdate() => SetInside(isOver && Stage!.Pointer.Dragged is not null);

    protected override void OnDeactivated() => SetInside(false);

    void SetInside(bool value)
    {
        if (isInside == value)
            return;
        isInside = value;
        (value ? OnEnter : OnExit)?.Invoke(this);
    }
}
