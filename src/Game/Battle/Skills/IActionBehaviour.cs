namespace Brindlefog;

/// <summary>A skill of a participant in a fight.</summary>
public interface IActionBehaviour : IAction, IPropertyNotifier
{
    /// <summary>The remaining part of the cooldown: 1 right after a start, 0 when the skill is ready.</summary>
    float Progress { get; }

    bool IsStarted { get; }

    /// <summary>Starts the skill if it is ready, or lets it take effect if its delay is over.</summary>
    ActionBehaviourResult Perform();

    /// <summary>Cancels a started skill. Its cooldown continues.</summary>
    void Reset();

    void StartCooldown();

    void ReduceTimer(float deltaTime);
}
