namespace Brindlefog.Bench;

/// <summary>A limit for the game's speed. The program finds and measures all implementations.</summary>
interface IBenchmark
{
    /// <summary>Says what <see cref="Measure"/> returns.</summary>
    string Text { get; }

    /// <summary>The highest result allowed. Measure a ratio if possible, because its limit holds on any machine.</summary>
    double Limit { get; }

    double Measure();
}
