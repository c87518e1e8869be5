namespace Engine;

/// <summary>The paints that all letters are drawn with.</summary>
static class InkPaints
{
    [ThreadStatic]
    static SKPaint? fill;

    [ThreadStatic]
    static SKPaint? pen;

    public static SKPaint Fill => fill ??= new SKPaint { IsAntialias = true };

    public static SKPaint Pen(float width)
    {
        pen ??= new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeJoin = SKStrokeJoin.Round,
        };
        pen.StrokeWidth = width;
        return pen;
    }

    /// <summary>
    /// The outline lies below the letters too and would darken them while a text fades: it goes a little ahead.
    /// </summary>
    public static SKColor Outline(TextMaterial material, float alpha) => material.Outline.Faded(alpha * alpha);
}
