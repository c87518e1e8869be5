namespace Brindlefog.Battle.Skills;

/// <summary>A skill given to somebody.</summary>
/// <param name="BoostFunc">The owner's multiplier for this skill at the moment of the hit.</param>
/// <param name="HitAction">Told of everybody whom a use of the skill is meant for.</param>
/// <param name="Type">Which of its owner's skills it is.</param>
public sealed record SkillSlot(
    IActionSource Source,
    IAction Action,
    Func<float> BoostFunc,
    Action<ActionType, IReadOnlyList<IBattleTarget>> HitAction,
    SpecialActionType Type);
