namespace Brindlefog;

/// <summary>Only shows that a unit is being pulled. The skill itself moves the unit.</summary>
public sealed class AttractEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Attract, duration, value, source);
