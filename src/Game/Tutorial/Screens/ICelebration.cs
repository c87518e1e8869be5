namespace Brindlefog;

/// <summary>A part of a screen on which something great happens. Tonka waits until it is over, and doesn't stand before it.</summary>
interface ICelebration
{
    bool IsCelebrating { get; }

    IEnumerable<Node> Celebrated { get; }
}
