namespace Brindlefog;

/// <summary>Makes some of a unit's multipliers larger or smaller by its value in percent.</summary>
public sealed class BoostEffect(
    EffectType type, float duration, float value, IBattlePlaceable? source, Boosts boosts, bool lowers)
    : Effect(type, duration, value, source)
{
    public Boosts Boosts => boosts;

    public float PositiveRelativeBoostValue { get; } = Math.Max(0.01f, 1 + value / 100);

    /// <summary>Lowering by 50 % undoes raising by 50 %.</summary>
    public float Factor => lowers ? 1 / PositiveRelativeBoostValue : PositiveRelativeBoostValue;
}
