namespace Brindlefog;

/// <summary>A part of a screen that celebrates something. Tonka waits until it is over.</summary>
interface ICelebration
{
    bool IsCelebrating { get; }

    /// <summary>What Tonka shouldn't cover, even after the celebration.</summary>
    IEnumerable<Node> CelebratedNodes { get; }
}
