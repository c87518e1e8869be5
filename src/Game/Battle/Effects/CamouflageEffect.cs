namespace Brindlefog;

/// <summary>Has no effect by itself, but a guild boss with it evades more ranged attacks.</summary>
public sealed class CamouflageEffect(float duration, float value, IBattlePlaceable? source)
    : Effect(EffectType.Camouflage, duration, value, source)
{
    /// <summary>Percentage points, added to the chance to evade.</summary>
    public float AmountOfRangedEvasion => Value;
}
