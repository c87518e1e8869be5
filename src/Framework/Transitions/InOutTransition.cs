/*
 * Moves the node between its resting position and a point outside it, both for entering and for
 * leaving. The resting position is read once, on creation, and both sequences are calculated from
 * it.
 */
namespace Brindlefog.Framework;

/// <summary>Slides in from one edge of the canvas and out over another.</summary>
public class InOutTransition : ViewTransition
{
    Vector2 shownPosition;

    public enum Edge { Top, Right, Bottom, Left }

    public Edge From { get; init; } = Edge.Left;

    public Edge To { get; init; } = Edge.Right;

    /// <summary>How far it slides; null for the whole canvas.</summary>
    public float? Distance { get; init; }

    protected override void OnCreated()
    {
        // The base class registers the transition with its view.
        base.OnCreated();
        shownPosition = Target.Position;
    }

    protected override void onCreateEnterSequence(Sequence sequence)
    {
        var start = shownPosition + GetOffset(From);
        // The jump to the start is needed because the exit sequence may have left the node at
        // another edge.
        sequence.Call(() => Target.Position = start).Append(Target.MoveTo(shownPosition, EnterDuration));
    }

    protected override void onCreateExitSequence(Sequence sequence) =>
        sequence.Append(Target.MoveTo(shownPosition + GetOffset(To), ExitDuration));

    /// <summary>
    /// Y points up: on a canvas 800 high, Top gives (0, 800) without a Distance. Needs a Stage.
    /// </summary>
    Vector2 GetOffset(Edge edge)
    {
        var canvas = Stage!.Root.Size;
        return edge switch
        {
            Edge.Top => new(0, Distance ?? canvas.Y),
            Edge.Right => new(Distance ?? canvas.X, 0),
            Edge.Bottom => new(0, -(Distance ?? canvas.Y)),
            _ => new(-(Distance ?? canvas.X), 0),
        };
    }
}
