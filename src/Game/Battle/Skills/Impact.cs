namespace Brindlefog;

/// <summary>What a skill does to one target: damage, healing, an effect or a push.</summary>
/// <param name="value">The skill's value with its owner's boost.</param>
public delegate void Impact(ActionBehaviour skill, IBattleTarget target, float value);
