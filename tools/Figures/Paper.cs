/*
 * Holds a surface and a caption font until Dispose; callers draw through Canvas and Write, then
 * take the picture with Finish.
 */
namespace FigureTool;

/// <summary>A picture to draw on, in night colours, with captions.</summary>
sealed class Paper : IDisposable
{
    public static readonly SKColor Night = new(0x4a, 0x3a, 0x7c);

    readonly SKSurface surface;
    readonly SKFont font;

    public Paper(float width, float height, SKColor ground)
    {
        // Rounding up keeps a last fraction of a pixel: a height of 194.9 becomes 195.
        surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(width), (int)MathF.Ceiling(height)))!;
        surface.Canvas.Clear(ground);
        font = new SKFont(SKTypeface.FromFile(Path.Combine(AppContext.BaseDirectory, "fonts", "OpenSans-Bold.ttf")) ?? SKTypeface.Default, 20);
    }

    public SKCanvas Canvas => surface.Canvas;

    /// <summary>
    /// The text is centred on x, and y is its baseline.
    /// </summary>
    public void Write(string text, float x, float y, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        Canvas.DrawText(text, x, y, SKTextAlign.Center, font, paint);
    }

    /// <summary>
    /// The snapshot stays valid after the surface is disposed, so callers can return it from a
    /// using block.
    /// </summary>
    public SKImage Finish() => surface.Snapshot();

    public void Dispose()
    {
        font.Dispose();
        surface.Dispose();
    }
}
