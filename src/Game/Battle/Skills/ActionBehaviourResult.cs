namespace Brindlefog;

/// <summary>The result of one attempt to use a skill.</summary>
/// <param name="IsStarted">The skill is in its delay, or was until this attempt.</param>
/// <param name="IsPerformed">The skill took effect in this attempt.</param>
/// <param name="Targets">In order of preference. Valid until the next attempt.</param>
public readonly record struct ActionBehaviourResult(bool IsStarted, bool IsPerformed, IReadOnlyList<IBattleTarget> Targets)
{
    /// <summary>The skill is on cooldown, or waits for a target.</summary>
    public static ActionBehaviourResult NotStarted { get; } = new(false, false, []);

    public bool HasTargets => Targets.Count > 0;

    public static ActionBehaviourResult Started(IReadOnlyList<IBattleTarget> targets) => new(true, false, targets);

    public static ActionBehaviourResult Performed(IReadOnlyList<IBattleTarget> targets) => new(true, true, targets);
}
