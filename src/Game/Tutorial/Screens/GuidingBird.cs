namespace Brindlefog;

/// <summary>A bird that sits where the player should click. For dragging, it flies to the goal again and again.</summary>
sealed class GuidingBird : Node
{
    const double FlightTime = .5, DragTime = 1.3, PauseTime = .5;

    /// <summary>How far it rises in the middle of a flight.</summary>
    const float FlightHeight = 60;

    readonly Image sitting = new("tutorial/bird") { PinnedTo = Anchors.Center };
    readonly Image flying = new("tutorial/bird-flying") { PinnedTo = Anchors.Center };
    Vector2 from, to;
    /// <summary>Seconds since it took off for its current place.</summary>
    double elapsed = FlightTime;

    public GuidingBird()
    {
        (PinnedTo, Pivot, Size, IgnoresPointer) = (Anchors.BottomLeft, new(.5f), Vector2.Zero, true);
        Children = [sitting, flying];
    }

    /// <summary>Call this in every frame.</summary>
    /// <param name="position">On the canvas.</param>
    /// <param name="goal">Where the player should drag something. The bird flies there again and again. Null to stay.</param>
    public void UpdatePosition(Vector2 position, bool looksLeft, Vector2? goal)
    {
        if (Vector2.DistanceSquared(position, to) > 1)
        {
            // The bird follows small movements at once, and flies to a target that is farther away.
            if (Vector2.Distance(position, to) > 40)
                (from, elapsed) = (CanvasPosition, 0);
            to = position;
        }
        elapsed += Stage!.Loop.RealDeltaTime;
        var (start, end, progress, isFlying) = (from, to, (float)Math.Min(1, elapsed / FlightTime), elapsed < FlightTime);
        if (!isFlying && goal is { } dragGoal)
        {
            var time = (elapsed - FlightTime) % (DragTime + 2 * PauseTime);
            (start, end) = (to, dragGoal);
            progress = (float)Math.Clamp((time - PauseTime) / DragTime, 0, 1);
            isFlying = progress is > 0 and < 1;
        }
        var eased = Ease.SmoothStep(progress);
        CanvasPosition = Vector2.Lerp(start, end, eased) + new Vector2(0, FlightHeight * MathF.Sin(MathF.PI * eased));
        sitting.Active = !isFlying;
        flying.Active = isFlying;
        var facesLeft = isFlying ? end.X < start.X : looksLeft;
        Scale = new(facesLeft ? -1 : 1, 1);
    }
}
