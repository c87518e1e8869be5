namespace Brindlefog;

/// <summary>A skill of a participant in a fight.</summary>
public interface IActionBehaviour : IAction, IPropertyNotifier
{
    /// <summary>The remaining part of the cooldown: 1 right after a start, 0 when the skill is ready.</summary>
    float Progress { get; }

    bool IsStarted { get; }

    ActionBehaviourResult Perform();

    void Reset();

    void StartCooldown();

    void ReduceTimer(float deltaTime);
}
