namespace Brindlefog;

/// <summary>What came of one attempt to use a skill.</summary>
/// <param name="IsStarted">It is winding up, or was until now.</param>
/// <param name="IsPerformed">Its effect happened in this attempt.</param>
/// <param name="Targets">Those it is meant for, the first one first. Good until the skill is tried again.</param>
public readonly record struct ActionBehaviourResult(bool IsStarted, bool IsPerformed, IReadOnlyList<IBattleTarget> Targets)
{
    public static ActionBehaviourResult NotStarted { get; } = new(false, false, []);

    public bool HasTargets => Targets.Count > 0;

    public static ActionBehaviourResult Started(IReadOnlyList<IBattleTarget> targets) => new(true, false, targets);

    public static ActionBehaviourResult Performed(IReadOnlyList<IBattleTarget> targets) => new(true, true, targets);
}
