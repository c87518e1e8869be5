namespace Brindlefog;

/// <summary>Changes nothing by itself. A guild's boss that carries it is hard to hit from afar.</summary>
public sealed class CamouflageEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Camouflage, duration, value, source)
{
    /// <summary>In percent, on top of the chance to evade.</summary>
    public float AmountOfRangedEvasion => Value;
}
