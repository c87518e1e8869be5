namespace Brindlefog.Battle.Effects;

/// <summary>
/// Changes nothing by itself. It shows that a unit is being pulled, or that a guild boss is hard to see: the boss adds the
/// value to its chance to evade what comes from afar.
/// </summary>
public sealed class MarkEffect(EffectType type, float duration, float value, IBattlePlaceable? source)
    : Effect(type, duration, value, source);
