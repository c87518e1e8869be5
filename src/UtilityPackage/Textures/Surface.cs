namespace Brindlefog.Utilities;

/// <summary>An area that is tiled with a picture.</summary>
public sealed class Surface(Picture texture) : Node
{
    /// <summary>Multiplied with the colours of the picture.</summary>
    public SKColor Tint { get; set => SetAndRedraw(ref field, value); } = SKColors.White;

    /// <summary>Drawn over the picture.</summary>
    public SKColor Glow { get; set => SetAndRedraw(ref field, value); } = SKColors.Transparent;

    /// <summary>The point of the picture at the upper left corner, in widths and heights of the picture, y upwards.</summary>
    public Vector2 TextureOffset { get; set => SetAndRedraw(ref field, value); }

    protected override void OnDraw(DrawContext context)
    {
        var (canvas, tile) = (context.Canvas, texture.Size);
        var box = SKRect.Create(Size.X, Size.Y);
        canvas.Save();
        canvas.ClipRect(box);
        var filter = ColorFilters.Tint(Tint);
        for (var x = -GetFraction(TextureOffset.X) * tile.X; x < Size.X; x += tile.X)
            for (var y = (GetFraction(TextureOffset.Y) - 1) * tile.Y; y < Size.Y; y += tile.Y)
                texture.Paint(canvas, SKRect.Create(x, y, tile.X, tile.Y), context.Alpha * Tint.Alpha / 255, filter);
        if (Glow.Alpha > 0)
            canvas.DrawRect(box, Paints.Fill(Glow.MultiplyAlpha(context.Alpha)));
        canvas.Restore();
    }

    static float GetFraction(float number) => number - MathF.Floor(number);
}
