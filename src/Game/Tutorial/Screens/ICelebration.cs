namespace Brindlefog;

/// <summary>A part of a screen that celebrates something. Tonka waits until it is over, and doesn't cover it.</summary>
interface ICelebration
{
    bool IsCelebrating { get; }

    IEnumerable<Node> CelebratedNodes { get; }
}
