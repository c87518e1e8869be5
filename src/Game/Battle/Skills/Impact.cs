namespace Brindlefog;

/// <summary>One thing that a skill does to one target.</summary>
/// <param name="value">The skill's value with its owner's boost.</param>
public delegate void Impact(ActionBehaviour skill, IBattleTarget target, float value);
