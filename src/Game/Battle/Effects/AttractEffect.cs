namespace Brindlefog;

/// <summary>Shows that a unit is being pulled. The pull itself is up to the skill.</summary>
public sealed class AttractEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Attract, duration, value, source);
