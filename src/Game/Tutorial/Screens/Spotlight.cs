namespace Brindlefog;

/// <summary>Darkens everything except what the tutorial points at. Nothing in the dark can be clicked.</summary>
sealed class Spotlight : FullWindowNode
{
    const float Depth = .5f;

    /// <summary>Space around a page, because its title and its button extend beyond its edge.</summary>
    const float Margin = 48;

    const float Corner = 36, Nightfall = .25f;

    SKPath? shape;
    float depth;
    (Vector2 Size, Circle Target, Circle Goal, Rect? Page, Rect? Sight) drawnFor;

    public Spotlight() => Pointer.Click = _ => Clicked?.Invoke();

    /// <summary>Called when the dark is clicked.</summary>
    public Action? Clicked { get; set; }

    public Circle Target { get; set => SetAndRedraw(ref field, value); }

    public Circle Goal { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Area on the canvas that stays bright and can be clicked.</summary>
    public Rect? ClickableArea { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Area on the canvas that stays bright, but can't be clicked.</summary>
    public Rect? BrightArea { get; set => SetAndRedraw(ref field, value); }

    public bool IsDark { get; set => SetAndRedraw(ref field, value); }

    /// <summary>
    /// Whether the player can start dragging in the bright areas, and then drag over everything else. A plain click ends above the dark,
    /// so that it opens nothing.
    /// </summary>
    public bool AllowsDrags { get; set; }

    /// <summary>Whether plain clicks work there, too.</summary>
    public bool AllowsClicks { get; set; }

    public override bool Contains(Vector2 canvasPoint)
    {
        if (!AllowsDrags)
            return !(ClickableArea is { } page && Around(page).Contains(canvasPoint)) && base.Contains(canvasPoint);
        var pointer = Stage!.Pointer;
        if (pointer.Dragged is not null)
            return false;
        return pointer.IsHeld && !AllowsClicks || !(Target.Contains(canvasPoint) || (AllowsClicks && Goal.Contains(canvasPoint)));
    }

    protected override void OnUpdate() =>
        SetAndRedraw(ref depth, Math.Clamp(depth + (IsDark ? 1 : -1) * (float)Stage!.Loop.RealDeltaTime / Nightfall, 0, 1));

    protected override void OnDraw(DrawContext context)
    {
        if (depth <= 0)
            return;
        var wanted = (Size, Target, Goal, ClickableArea, BrightArea);
        if (shape is null || drawnFor != wanted)
        {
            shape?.Dispose();
            shape = Cut();
            drawnFor = wanted;
        }
        context.Canvas.DrawPath(shape, Paints.Fill(Palette.Night.MultiplyAlpha(Depth * depth * context.Alpha)));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        shape?.Dispose();
    }

    static Rect Around(Rect page) => new(page.Min - new Vector2(Margin), page.Max + new Vector2(Margin));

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
            CutOut(builder.Detach());
        }
        if (ClickableArea is { } page)
            Open(Around(page));
        if (BrightArea is { } sight)
            Open(sight);
        return night;

        void Open(Rect area)
        {
            // A square area is the wheel.
            var corner = MathF.Abs(area.Size.X - area.Size.Y) < 1 ? area.Size.X / 2 : Corner;
            var (min, max) = (OnDrawing(area.Min), OnDrawing(area.Max));
            builder.AddRoundRect(new SKRoundRect(new SKRect(min.X, max.Y, max.X, min.Y), corner));
            CutOut(builder.Detach());
        }

        Vector2 OnDrawing(Vector2 canvasPoint)
        {
            var point = CanvasToLocal(canvasPoint) - Bounds.Min;
            return new(point.X, Size.Y - point.Y);
        }

        void CutOut(SKPath hole)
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

/// <summary>In canvas coordinates. A radius of 0 means none.</summary>
readonly record struct Circle(Vector2 Center, float Radius)
{
    public bool Contains(Vector2 point) => Radius > 0 && Vector2.DistanceSquared(point, Center) <= Radius * Radius;

    /// <summary>How far it extends into a rectangle.</summary>
    public float Reach(Rect area) => MathF.Max(0, Radius - Vector2.Distance(Vector2.Clamp(Center, area.Min, area.Max), Center));
}
