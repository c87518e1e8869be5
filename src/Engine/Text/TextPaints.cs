namespace Engine;

/// <summary>Paints for drawing letters. All texts share them, so set the colour before each use.</summary>
static class TextPaints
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

    /// <summary>Fades faster than the letters, because the outline also lies below them and would darken them.</summary>
    public static SKColor GetOutlineColor(TextOutline outline, float alpha) => outline.Color.MultiplyAlpha(alpha * alpha);
}
