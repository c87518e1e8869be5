namespace Brindlefog.Bench;

/// <summary>Something that the game promises about its speed. Each promise is a class of its own; the program finds them all.</summary>
interface IPromise
{
    /// <summary>The promise in a sentence.</summary>
    string Text { get; }

    /// <summary>What may not be exceeded. Ratios within one run hold on any machine.</summary>
    double Limit { get; }

    double Measure();
}
