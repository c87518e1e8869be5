namespace Brindlefog.Framework;

/// <summary>
/// Fades a drawing of several layers as one, so that no layer shines through another. Create it before the first stroke:
/// <c>using var fade = new OpacityLayer(context, Size);</c>
/// </summary>
readonly ref struct OpacityLayer
{
    /// <summary>How far a drawing may reach beyond its node, for example with a shadow.</summary>
    const float MaxOverhang = 70;

    [ThreadStatic]
    static SKPaint? paint;

    readonly SKCanvas? canvas;

    /// <param name="alpha">Opacity of the drawing itself, in addition to that of the node.</param>
    public OpacityLayer(DrawContext context, Vector2 size, float alpha = 1)
    {
        alpha *= context.Alpha;
        if (alpha >= 1)
            return;
        canvas = context.Canvas;
        paint ??= new();
        paint.Color = SKColors.White.MultiplyAlpha(alpha);
        canvas.SaveLayer(new SKRect(-MaxOverhang, -MaxOverhang, size.X + MaxOverhang, size.Y + MaxOverhang), paint);
    }

    public void Dispose() => canvas?.Restore();
}
