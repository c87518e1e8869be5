using Engine.Scene;
using SkiaSharp;

namespace Brindlefog.Framework.Kit;

/// <summary>
/// Lets a picture of several layers fade as one, so that none shines through another:
/// <c>using var fade = new Fade(context, Size);</c> before the first stroke.
/// </summary>
readonly ref struct Fade
{
    [ThreadStatic]
    static SKPaint? paint;

    readonly SKCanvas? canvas;

    /// <param name="context">Of the node that paints.</param>
    /// <param name="size">Of the node.</param>
    /// <param name="reach">How far the picture goes over it.</param>
    public Fade(DrawContext context, System.Numerics.Vector2 size, float reach = 70)
    {
        if (context.Alpha >= 1)
            return;
        canvas = context.Canvas;
        paint ??= new();
        paint.Color = SKColors.White.Faded(context.Alpha);
        canvas.SaveLayer(new SKRect(-reach, -reach, size.X + reach, size.Y + reach), paint);
    }

    public void Dispose() => canvas?.Restore();
}
