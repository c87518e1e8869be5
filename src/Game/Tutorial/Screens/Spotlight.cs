namespace Brindlefog;

/// <summary>Darkens everything except what the tutorial points at. Nothing in the dark can be clicked.</summary>
sealed class Spotlight : FullWindowNode
{
    const float MaxOpacity = .5f;

    /// <summary>Space around <see cref="ClickableArea"/>, because the title and the button of a panel extend beyond its edge.</summary>
    const float Margin = 48;

    const float CornerRadius = 36, FadeTime = .25f;

    SKPath? shape;
    /// <summary>From 0 to 1.</summary>
    float darkness;
    (Vector2 Size, Circle Target, Circle Goal, Rect? ClickableArea, Rect? BrightArea) shapeInputs;

    public Spotlight() => Pointer.Click = _ => Clicked?.Invoke();

    /// <summary>Called when the dark is clicked.</summary>
    public Action? Clicked { get; set; }

    /// <summary>The control that the player should click or drag.</summary>
    public Circle Target { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Where to drag it, or the other choice.</summary>
    public Circle Goal { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Area on the canvas that stays bright and can be clicked.</summary>
    public Rect? ClickableArea { get; set => SetAndRedraw(ref field, value); }

    /// <summary>Area on the canvas that stays bright, but can't be clicked.</summary>
    public Rect? BrightArea { get; set => SetAndRedraw(ref field, value); }

    public bool IsDark { get; set => SetAndRedraw(ref field, value); }

    /// <summary>
    /// Whether the player can start dragging at the target, and then drag over everything else. While the button is pressed without
    /// dragging, the dark covers the target as well, so that a plain click does nothing.
    /// </summary>
    public bool AllowsDrags { get; set; }

    /// <summary>With <see cref="AllowsDrags"/>: whether plain clicks on the target and the goal work, too.</summary>
    public bool AllowsClicks { get; set; }

    public override bool Contains(Vector2 canvasPoint)
    {
        // The ring in front of this receives clicks on the target.
        if (!AllowsDrags)
            return !(ClickableArea is { } area && AddMargin(area).Contains(canvasPoint)) && base.Contains(canvasPoint);
        var pointer = Stage!.Pointer;
        if (pointer.Dragged is not null)
            return false;
        if (pointer.IsHeld && !AllowsClicks)
            return true;
        return !Target.Contains(canvasPoint) && !(AllowsClicks && Goal.Contains(canvasPoint));
    }

    protected override void OnUpdate() =>
        SetAndRedraw(ref darkness, Math.Clamp(darkness + (IsDark ? 1 : -1) * Stage!.Loop.RealDeltaTime / FadeTime, 0, 1));

    protected override void OnDraw(DrawContext context)
    {
        if (darkness <= 0)
            return;
        var inputs = (Size, Target, Goal, ClickableArea, BrightArea);
        if (shape is null || shapeInputs != inputs)
        {
            shape?.Dispose();
            shape = CreateShape();
            shapeInputs = inputs;
        }
        context.Canvas.DrawPath(shape, Paints.Fill(Palette.Night.MultiplyAlpha(MaxOpacity * darkness * context.Alpha)));
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        shape?.Dispose();
    }

    static Rect AddMargin(Rect area) => new(area.Min - new Vector2(Margin), area.Max + new Vector2(Margin));

    SKPath CreateShape()
    {
        using var builder = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        builder.AddRect(SKRect.Create(Size.X, Size.Y));
        var darkArea = builder.Detach();
        foreach (var circle in (ReadOnlySpan<Circle>)[Target, Goal])
        {
            if (circle.Radius <= 0)
                continue;
            var center = ToDrawing(circle.Center);
            builder.AddCircle(center.X, center.Y, circle.Radius);
            CutOut(builder.Detach());
        }
        if (ClickableArea is { } clickable)
            CutOutArea(AddMargin(clickable));
        if (BrightArea is { } bright)
            CutOutArea(bright);
        return darkArea;

        void CutOutArea(Rect area)
        {
            // A square area is the wheel, which is round.
            var radius = MathF.Abs(area.Size.X - area.Size.Y) < 1 ? area.Size.X / 2 : CornerRadius;
            var (min, max) = (ToDrawing(area.Min), ToDrawing(area.Max));
            builder.AddRoundRect(new SKRoundRect(new SKRect(min.X, max.Y, max.X, min.Y), radius));
            CutOut(builder.Detach());
        }

        // The Y axis of a drawing points down.
        Vector2 ToDrawing(Vector2 canvasPoint)
        {
            var point = CanvasToLocal(canvasPoint) - Bounds.Min;
            return new(point.X, Size.Y - point.Y);
        }

        void CutOut(SKPath hole)
        {
            using (hole)
            {
                if (darkArea.Op(hole, SKPathOp.Difference) is not { } remaining)
                    return;
                darkArea.Dispose();
                darkArea = remaining;
            }
        }
    }
}

/// <summary>A circle on the canvas. A radius of 0 means that there is none.</summary>
readonly record struct Circle(Vector2 Center, float Radius)
{
    public bool Contains(Vector2 point) => Radius > 0 && Vector2.DistanceSquared(point, Center) <= Radius * Radius;

    /// <summary>How far it extends into a rectangle.</summary>
    public float Reach(Rect area) => MathF.Max(0, Radius - Vector2.Distance(Vector2.Clamp(Center, area.Min, area.Max), Center));
}
