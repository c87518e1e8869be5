namespace Brindlefog;

/// <summary>Glints that move down the brook.</summary>
sealed class Brook : Node
{
    const int Steps = 80;
    const float Seconds = 9;

    static readonly SKColor glint = new(0xffc9ecff);

    readonly SKPoint[] way = new SKPoint[Steps + 1];
    readonly int count;
    readonly (float Top, float Bottom) bridge;

    /// <param name="way">SVG path data of the middle of the brook, downstream.</param>
    /// <param name="count">The number of glints.</param>
    /// <param name="bridge">The vertical range in which a bridge hides the glints.</param>
    public Brook(string way, int count, (float Top, float Bottom) bridge)
    {
        (this.count, this.bridge) = (count, bridge);
        IgnoresPointer = true;
        using var path = SKPath.ParseSvgPathData(way);
        using var measure = new SKPathMeasure(path);
        for (var i = 0; i <= Steps; i++)
            this.way[i] = measure.GetPosition(measure.Length * i / Steps);
    }

    protected override void OnDraw(DrawContext context)
    {
        var canvas = context.Canvas;
        canvas.Save();
        canvas.Translate(0, Position.Y - Valley.TotalHeight);
        for (var i = 0; i < count; i++)
        {
            var at = (float)((context.Time / Seconds + (float)i / count) % 1);
            var step = at * (Steps - 2);
            var (start, end) = (Find(step), Find(step + 1.6f));
            if (end.Y > bridge.Top && start.Y < bridge.Bottom)
                continue;
            var aside = i % 3 * 12 - 12;
            canvas.DrawLine(start.X + aside, start.Y, end.X + aside, end.Y, Paints.Stroke(glint.MultiplyAlpha(.8f * MathF.Sin(at * MathF.PI)), 5));
        }
        canvas.Restore();
    }

    SKPoint Find(float step)
    {
        var index = Math.Clamp((int)step, 0, Steps - 1);
        var (one, next, share) = (way[index], way[index + 1], step - index);
        return new(one.X + (next.X - one.X) * share, one.Y + (next.Y - one.Y) * share);
    }
}
