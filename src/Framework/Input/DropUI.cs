namespace Brindlefog.Framework;

/// <summary>Makes its parent a drop target. The screen decides what it accepts.</summary>
public sealed class DropUI : Behaviour
{
    readonly List<IDropBehaviour> behaviours = [];

    public event Action<DropUI>? OnDropped;

    /// <summary>Raised when the pointer enters, even if nothing is dragged.</summary>
    public event Action<DropUI>? OnEnter;

    public event Action<DropUI>? OnExit;

    public Node Slot => Target;

    public void AddDropBehaviour(IDropBehaviour behaviour) => behaviours.Add(behaviour);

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
