namespace Brindlefog;

/// <summary>A skill given to somebody.</summary>
public sealed record SkillSlot(
    IActionSource Source,
    IAction Action,
    Func<float> BoostFunc,
    Action<ActionType, IReadOnlyList<IBattleTarget>> HitAction,
    SpecialActionType Type);
