namespace Brindlefog;

/// <summary>Glints that move down the brook.</summary>
sealed class Brook : Node
{
    const int StepCount = 80;
    const float TravelTime = 9;

    static readonly SKColor glint = new(0xffc9ecff);

    readonly SKPoint[] points = new SKPoint[StepCount + 1];
    readonly int count;
    readonly (float Top, float Bottom) bridge;

    /// <param name="pathData">SVG path data of the middle of the brook, downstream.</param>
    /// <param name="count">The number of glints.</param>
    /// <param name="bridge">The vertical range in which a bridge hides the glints.</param>
    public Brook(string pathData, int count, (float Top, float Bottom) bridge)
    {
        (this.count, this.bridge) = (count, bridge);
        IgnoresPointer = true;
        using var path = SKPath.ParseSvgPathData(pathData);
        using var measure = new SKPathMeasure(path);
        for (var i = 0; i <= StepCount; i++)
            points[i] = measure.GetPosition(measure.Length * i / StepCount);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Translate(0, Position.Y - Valley.TotalHeight);
        for (var i = 0; i < count; i++)
        {
            var progress = (float)((context.Time / TravelTime + (float)i / count) % 1);
            var step = progress * (StepCount - 2);
            var (start, end) = (GetPoint(step), GetPoint(step + 1.6f));
            if (end.Y > bridge.Top && start.Y < bridge.Bottom)
                continue;
            var offsetX = i % 3 * 12 - 12;
            canvas.DrawLine(start.X + offsetX, start.Y, end.X + offsetX, end.Y, Paints.Stroke(glint.MultiplyAlpha(.8f * MathF.Sin(progress * MathF.PI)), 5));
        }
        canvas.Restore();
    }

    SKPoint GetPoint(float step)
    {
        var index = Math.Clamp((int)step, 0, StepCount - 1);
        var (one, next, fraction) = (points[index], points[index + 1], step - index);
        return new(one.X + (next.X - one.X) * fraction, one.Y + (next.Y - one.Y) * fraction);
    }
}
