namespace Brindlefog;

/// <summary>A skill and its owner.</summary>
public sealed record SkillSlot(
    IActionSource Source,
    IAction Action,
    Func<float> BoostFunc,
    Action<ActionType, IReadOnlyList<IBattleTarget>> HitAction,
    SpecialActionType Type);
