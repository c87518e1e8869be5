namespace Brindlefog.Framework;

/// <summary>
/// Lets a picture of several layers fade as one, so that none shines through another:
/// <c>using var fade = new Fade(context, Size);</c> before the first stroke.
/// </summary>
readonly ref struct Fade
{
    /// <summary>How far a picture goes over its node: tails, shadows.</summary>
    const float Reach = 70;

    [ThreadStatic]
    static SKPaint? paint;

    readonly SKCanvas? canvas;

    /// <param name="context">Of the node that paints.</param>
    /// <param name="size">Of the node.</param>
    /// <param name="alpha">How opaque the picture is by itself.</param>
    public Fade(DrawContext context, Vector2 size, float alpha = 1)
    {
        alpha *= context.Alpha;
        if (alpha >= 1)
            return;
        canvas = context.Canvas;
        paint ??= new();
        paint.Color = SKColors.White.Faded(alpha);
        canvas.SaveLayer(new SKRect(-Reach, -Reach, size.X + Reach, size.Y + Reach), paint);
    }

    public void Dispose() => canvas?.Restore();
}
