namespace Brindlefog;

/// <summary>A skill in somebody's hands: what its owner does with it, and what the screen shows of it.</summary>
public interface IActionBehaviour : IAction, IPropertyNotifier
{
    /// <summary>How much of the cooldown is left: 1 just after a start, 0 when ready.</summary>
    float Progress { get; }

    bool IsStarted { get; }

    ActionBehaviourResult Perform();

    void Reset();

    void StartCooldown();

    void ReduceTimer(float deltaTime);
}
