namespace Brindlefog;

/// <summary>Glints that move down the brook.</summary>
sealed class Brook : ParallaxLayer
{
    /// <summary>The brook is divided into steps of the same length.</summary>
    const int StepCount = 80;

    /// <summary>In steps.</summary>
    const float GlintLength = 1.6f;

    /// <summary>Seconds that a glint needs for the whole brook.</summary>
    const float TravelTime = 9;

    static readonly SKColor glint = new(0xffc9ecff);

    readonly SKPoint[] points = new SKPoint[StepCount + 1];
    readonly int count;
    readonly (float Top, float Bottom) bridge;

    /// <param name="pathData">SVG path data of the middle of the brook, downstream.</param>
    /// <param name="count">The number of glints.</param>
    /// <param name="bridge">The vertical range in which a bridge hides the glints.</param>
    public Brook(float depth, string pathData, int count, (float Top, float Bottom) bridge) : base(parallax: 1, depth)
    {
        (this.count, this.bridge) = (count, bridge);
        using var path = SKPath.ParseSvgPathData(pathData);
        using var measure = new SKPathMeasure(path);
        for (var i = 0; i <= StepCount; i++)
            points[i] = measure.GetPosition(measure.Length * i / StepCount);
    }

    protected override void OnDraw(DrawContext context, float from, float to)
    {
        for (var i = 0; i < count; i++)
        {
            var progress = (float)((context.Time / TravelTime + (float)i / count) % 1);
            // Ends two steps early, so that the glint still fits on the brook.
            var step = progress * (StepCount - 2);
            var (start, end) = (GetPoint(step), GetPoint(step + GlintLength));
            if (end.Y > bridge.Top && start.Y < bridge.Bottom)
                continue;
            // Side by side in three lanes.
            var laneX = i % 3 * 12 - 12;
            var alpha = .8f * MathF.Sin(progress * MathF.PI);
            context.Canvas.DrawLine(start.X + laneX, start.Y, end.X + laneX, end.Y, Paints.Stroke(glint.MultiplyAlpha(alpha), 5));
        }
    }

    SKPoint GetPoint(float step)
    {
        var index = Math.Clamp((int)step, 0, StepCount - 1);
        var (one, next, fraction) = (points[index], points[index + 1], step - index);
        return new(one.X + (next.X - one.X) * fraction, one.Y + (next.Y - one.Y) * fraction);
    }
}
