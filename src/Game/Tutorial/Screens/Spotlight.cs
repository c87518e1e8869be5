namespace Brindlefog;

/// <summary>Night over everything but what is pointed at. Nothing that lies in it can be pressed.</summary>
sealed class Spotlight : WholeWindow
{
    const float Depth = .5f;

    /// <summary>Around a page: its title and its button reach over its edge.</summary>
    const float Margin = 48;

    const float Corner = 36, Nightfall = .25f;

    SKPath? shape;
    float depth;
    (Vector2 Size, Circle Target, Circle Goal, Area? Page, Area? Sight) drawnFor;

    public Spotlight() => Pointer.Click = _ => Clicked?.Invoke();

    /// <summary>A click anywhere, where there is nothing to point at.</summary>
    public Action? Clicked { get; set; }

    public Circle Target { get; set => SetLook(ref field, value); }

    public Circle Goal { get; set => SetLook(ref field, value); }

    /// <summary>On the canvas. It can be read, and closed.</summary>
    public Area? Page { get; set => SetLook(ref field, value); }

    /// <summary>On the canvas. It can be seen.</summary>
    public Area? Sight { get; set => SetLook(ref field, value); }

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
            return !(Page is { } page && Around(page).Contains(canvasPoint)) && base.Contains(canvasPoint);
        var pointer = Stage!.Pointer;
        if (pointer.Dragged is not null)
            return false;
        return pointer.IsHeld && !LetsClicksThrough || !(Target.Contains(canvasPoint) || (LetsClicksThrough && Goal.Contains(canvasPoint)));
    }

    protected override void OnUpdate() =>
        SetLook(ref depth, Math.Clamp(depth + (IsDark ? 1 : -1) * (float)Stage!.Loop.RealDeltaTime / Nightfall, 0, 1));

    protected override void OnDraw(DrawContext context)
    {
        if (depth <= 0)
            return;
        var wanted = (Size, Target, Goal, Page, Sight);
        if (shape is null || drawnFor != wanted)
        {
            shape?.Dispose();
            shape = Cut();
            drawnFor = wanted;
        }
        context.Canvas.DrawPath(shape, Paints.Fill(Palette.Night.Faded(Depth * depth * context.Alpha)));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        shape?.Dispose();
    }

    static Area Around(Area page) => new(page.Min - new Vector2(Margin), page.Max + new Vector2(Margin));

    SKPath Cut()
    {
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRect(SKRect.Create(Size.X, Size.Y));
        var night = builder.Detach();
        foreach (var circle in (ReadOnlySpan<Circle>)[Target, Goal])
        {
            if (circle.Radius <= 0)
                continue;
            var middle = OnDrawing(circle.Center);
            builder.AddCircle(middle.X, middle.Y, circle.Radius);
            Take(builder.Detach());
        }
        if (Page is { } page)
            Open(Around(page));
        if (Sight is { } sight)
            Open(sight);
        return night;

        void Open(Area area)
        {
            // What is as high as wide is a wheel.
            var corner = MathF.Abs(area.Size.X - area.Size.Y) < 1 ? area.Size.X / 2 : Corner;
            var (min, max) = (OnDrawing(area.Min), OnDrawing(area.Max));
            builder.AddRoundRect(new SKRoundRect(new SKRect(min.X, max.Y, max.X, min.Y), corner));
            Take(builder.Detach());
        }

        Vector2 OnDrawing(Vector2 canvasPoint)
        {
            var point = CanvasToLocal(canvasPoint) - Bounds.Min;
            return new(point.X, Size.Y - point.Y);
        }

        void Take(SKPath hole)
        {
            using (hole)
            {
                if (night.Op(hole, SKPathOp.Difference) is not { } rest)
                    return;
                night.Dispose();
                night = rest;
            }
        }
    }
}

/// <summary>On the canvas; without a radius there is none.</summary>
readonly record struct Circle(Vector2 Center, float Radius)
{
    public bool Contains(Vector2 point) => Radius > 0 && Vector2.DistanceSquared(point, Center) <= Radius * Radius;

    /// <summary>How far it reaches into a rectangle.</summary>
    public float Reach(Area area) => MathF.Max(0, Radius - Vector2.Distance(Vector2.Clamp(Center, area.Min, area.Max), Center));
}
