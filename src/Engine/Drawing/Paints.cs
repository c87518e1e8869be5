namespace Engine;

/// <summary>Shared paints for drawing code. Use one before you request the next, and don't dispose it.</summary>
public static class Paints
{
    static readonly BoundedCache<(SKColor, SKColor, float, float), SKShader> gradients = new(400);

    [ThreadStatic]
    static SKPaint? fill;

    [ThreadStatic]
    static SKPaint? stroke;

    public static SKPaint Fill(SKColor color)
    {
        fill ??= new SKPaint { IsAntialias = true };
        fill.Shader = null;
        fill.Color = color;
        return fill;
    }

    /// <summary>Round ends and corners.</summary>
    public static SKPaint Stroke(SKColor color, float width)
    {
        stroke ??= new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
        };
        stroke.Color = color;
        stroke.StrokeWidth = width;
        return stroke;
    }

    /// <summary>A vertical gradient between the heights <paramref name="from"/> and <paramref name="to"/>.</summary>
    public static SKPaint VerticalGradient(SKColor top, SKColor bottom, float from, float to, float alpha = 1) =>
        Shaded(gradients.Get((top, bottom, from, to), CreateGradient), alpha);

    public static SKPaint Shaded(SKShader shader, float alpha = 1)
    {
        var paint = Fill(SKColors.White.MultiplyAlpha(alpha));
        paint.Shader = shader;
        return paint;
    }

    /// <summary>Stretches a strip of pixels, which the CPU paints twenty times faster than a real gradient.</summary>
    static SKShader CreateGradient((SKColor Top, SKColor Bottom, float From, float To) key)
    {
        const int Steps = 256;
        using var gradient = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, Steps), [key.Top, key.Bottom], SKShaderTileMode.Clamp);
        using var surface = SKSurface.Create(new SKImageInfo(1, Steps));
        using var paint = new SKPaint { Shader = gradient };
        surface.Canvas.DrawPaint(paint);
        using var strip = surface.Snapshot();
        var scale = key.To == key.From ? 1 : (key.To - key.From) / Steps;
        return strip.ToShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear), SKMatrix.CreateScaleTranslation(1, scale, 0, key.From));
    }
}
