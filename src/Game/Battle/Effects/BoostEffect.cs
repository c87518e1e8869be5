namespace Brindlefog;

/// <summary>Raises or lowers some multipliers of a unit. Its value is in percent.</summary>
public sealed class BoostEffect(
    EffectType type, float duration, float value, IBattlePlaceable? source, BoostableStats stats, bool lowers)
    : Effect(type, duration, value, source)
{
    public BoostableStats Stats => stats;

    public float PositiveRelativeBoostValue { get; } = Math.Max(0.01f, 1 + value / 100);

    /// <summary>Lowering divides, so that it cancels raising by the same percentage.</summary>
    public float Factor => lowers ? 1 / PositiveRelativeBoostValue : PositiveRelativeBoostValue;
}
