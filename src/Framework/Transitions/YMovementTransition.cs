namespace Brindlefog.Framework;

/// <summary>Comes down from a little above its position, and goes back up.</summary>
public sealed class YMovementTransition : InOutTransition
{
    public YMovementTransition(float offset = 200)
    {
        From = To = Edge.Top;
        Distance = offset;
    }
}
