namespace Brindlefog;

/// <summary>A bird that sits where the player should click. For dragging, it flies to the goal again and again.</summary>
sealed class GuidingBird : Node
{
    const double Flight = .5, Carrying = 1.3, Rest = .5;

    readonly Image sitting = new("tutorial/bird") { PinnedTo = Anchors.Center };
    readonly Image flying = new("tutorial/bird-flying") { PinnedTo = Anchors.Center };
    Vector2 from, to;
    double age = Flight;

    public GuidingBird()
    {
        (PinnedTo, Pivot, Size, IgnoresPointer) = (Anchors.BottomLeft, new(.5f), Vector2.Zero, true);
        Children = [sitting, flying];
    }

    /// <summary>Call this in every frame.</summary>
    /// <param name="place">On the canvas.</param>
    /// <param name="goal">Where it flies again and again to show the way. Null to stay.</param>
    public void Sit(Vector2 place, bool looksLeft, Vector2? goal)
    {
        if (Vector2.DistanceSquared(place, to) > 1)
        {
            // If the place moves only a little, the bird moves with it.
            if (Vector2.Distance(place, to) > 40)
                (from, age) = (CanvasPosition, 0);
            to = place;
        }
        age += Stage!.Loop.RealDeltaTime;
        var (start, end, share, isFlying) = (from, to, (float)Math.Min(1, age / Flight), age < Flight);
        if (!isFlying && goal is { } away)
        {
            var moment = (age - Flight) % (Carrying + 2 * Rest);
            (start, end) = (to, away);
            share = (float)Math.Clamp((moment - Rest) / Carrying, 0, 1);
            isFlying = share is > 0 and < 1;
        }
        var eased = share * share * (3 - 2 * share);
        CanvasPosition = Vector2.Lerp(start, end, eased) + new Vector2(0, 60 * MathF.Sin(MathF.PI * eased));
        sitting.Active = !isFlying;
        flying.Active = isFlying;
        Scale = new(isFlying ? end.X < start.X ? -1 : 1 : looksLeft ? -1 : 1, 1);
    }
}
