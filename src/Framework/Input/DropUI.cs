namespace Brindlefog.Framework;

/// <summary>Makes its parent a place where dragged things can be let go. Whether they may is for the screen to say.</summary>
public sealed class DropUI : Behaviour
{
    readonly List<IDropBehaviour> behaviours = [];

    public event Action<DropUI>? OnDropped;

    public event Action<DropUI>? OnEnter;

    public event Action<DropUI>? OnExit;

    /// <summary>Where things are dropped.</summary>
    public Node Slot => Target;

    public void AddDropBehaviour(IDropBehaviour behaviour) => behaviours.Add(behaviour);

    /// <summary>Does something with a slot when things come near, are let go there, or leave.</summary>
    public interface IDropBehaviour
    {
        void OnEnter();

        void OnDrop();

        void OnExit();
    }

    protected override void OnCreated()
    {
        var pointer = Target.Pointer;
        pointer.Enter += _ =>
        {
            foreach (var behaviour in behaviours)
                behaviour.OnEnter();
            OnEnter?.Invoke(this);
        };
        pointer.Exit += _ =>
        {
            OnExit?.Invoke(this);
            foreach (var behaviour in behaviours)
                behaviour.OnExit();
        };
        pointer.Drop += _ =>
        {
            OnDropped?.Invoke(this);
            foreach (var behaviour in behaviours)
                behaviour.OnDrop();
        };
    }
}
