namespace Brindlefog;

/// <summary>Night over everything but what is pointed at. Nothing that lies in it can be pressed.</summary>
sealed class Spotlight : WholeWindow
{
    const float Depth = .5f;

    SKPath? shape;
    (Vector2 Size, Circle Target, Circle Goal) drawnFor;

    public Spotlight() => Pointer.Click = _ => Clicked?.Invoke();

    /// <summary>A click anywhere, where there is nothing to point at.</summary>
    public Action? Clicked { get; set; }

    public Circle Target { get; set => SetLook(ref field, value); }

    public Circle Goal { get; set => SetLook(ref field, value); }

    /// <summary>Whether it is dark at all.</summary>
    public bool IsDark { get; set => SetLook(ref field, value); }

    /// <summary>
    /// Whether the player's hand gets through where the light falls. What was taken there is dragged over all the rest; whoever
    /// only clicks lets go of it above the dark, and nothing opens.
    /// </summary>
    public bool LetsHandThrough { get; set; }

    /// <summary>Whether also a plain click gets through there.</summary>
    public bool LetsClicksThrough { get; set; }

    public override bool Contains(Vector2 canvasPoint)
    {
        if (!LetsHandThrough)
            return base.Contains(canvasPoint);
        var pointer = Stage!.Pointer;
        if (pointer.Dragged is not null)
            return false;
        return pointer.IsHeld && !LetsClicksThrough || !(Target.Contains(canvasPoint) || (LetsClicksThrough && Goal.Contains(canvasPoint)));
    }

    protected override void OnDraw(DrawContext context)
    {
        if (!IsDark)
            return;
        var wanted = (Size, Target, Goal);
        if (shape is null || drawnFor != wanted)
        {
            shape?.Dispose();
            shape = Cut();
            drawnFor = wanted;
        }
        context.Canvas.DrawPath(shape, Paints.Fill(Palette.Night.Faded(Depth * context.Alpha)));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        shape?.Dispose();
    }

    SKPath Cut()
    {
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRect(SKRect.Create(Size.X, Size.Y));
        using var night = builder.Detach();
        var holes = night;
        foreach (var circle in (ReadOnlySpan<Circle>)[Target, Goal])
        {
            if (circle.Radius <= 0)
                continue;
            var middle = CanvasToLocal(circle.Center) - Bounds.Min;
            builder.AddCircle(middle.X, Size.Y - middle.Y, circle.Radius);
            using var hole = builder.Detach();
            var cut = holes.Op(hole, SKPathOp.Difference) ?? holes;
            if (holes != night && cut != holes)
                holes.Dispose();
            holes = cut;
        }
        return holes == night ? new SKPath(night) : holes;
    }
}

/// <summary>On the canvas; without a radius there is none.</summary>
readonly record struct Circle(Vector2 Center, float Radius)
{
    public bool Contains(Vector2 point) => Radius > 0 && Vector2.DistanceSquared(point, Center) <= Radius * Radius;

    /// <summary>How far it reaches into a rectangle.</summary>
    public float Reach(Area area) => MathF.Max(0, Radius - Vector2.Distance(Vector2.Clamp(Center, area.Min, area.Max), Center));
}
