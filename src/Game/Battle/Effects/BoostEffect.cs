namespace Brindlefog;

/// <summary>Raises or lowers some multipliers of a unit. Its value is in percent.</summary>
public sealed class BoostEffect(
    EffectType type, float duration, float value, IBattlePlaceable? source, BoostableStats stats, bool lowers)
    : Effect(type, duration, value, source)
{
    public BoostableStats Stats => stats;

    /// <summary>The percentage as a factor: 1.2 for 20. Never 0, because <see cref="Factor"/> may divide by it.</summary>
    public float PositiveRelativeBoostValue { get; } = Math.Max(0.01f, 1 + value / 100);

    /// <summary>Lowering divides, so that it cancels raising by the same percentage.</summary>
    public float Factor => lowers ? 1 / PositiveRelativeBoostValue : PositiveRelativeBoostValue;
}
