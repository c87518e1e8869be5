using SkiaSharp;

namespace Engine.Figures;

/// <summary>Draws one figure from its sprite sheet, with the colours and the state of decay that it has just now.</summary>
sealed class FigurePainter(FigureLibrary library)
{
    readonly SKPaint paint = new();
    readonly SKPaint layer = new();
    Task<SpriteSheet>? asked;
    SpriteSheet? sheet;
    int size;

    /// <summary>Whether a better picture than the last one is still being made.</summary>
    public bool Waits => asked is not null;

    /// <summary>The parts have changed: the old sheet is worth nothing.</summary>
    public void Undress() => (asked, sheet) = (null, null);

    public void Draw(SKCanvas canvas, Figure figure)
    {
        var visible = figure.Tint.Alpha / 255f;
        if (visible <= 0 || figure.Dissolved >= 1 || SheetFor(canvas, figure) is not { } current)
            return;

        canvas.Save();
        canvas.Scale(figure.Mirrored ? -figure.Look.Scale : figure.Look.Scale, figure.Look.Scale);
        var order = figure.Look.Build.DrawOrder;
        var shadow = figure.Look.Build.Shadow;
        if (shadow >= 0)
        {
            paint.ColorFilter = null;
            paint.Color = SKColors.White.WithAlpha((byte)(255 * visible * (1 - figure.Dissolved)));
            DrawSlot(canvas, figure, current, shadow);
        }

        paint.Color = SKColors.White;
        paint.ColorFilter = ColorEffects.Get(figure.Tint, figure.FillColor, figure.FillAmount, figure.Petrified);
        var inLayer = visible < 1 || figure.Dissolved > 0;
        var bounds = inLayer ? current.Cover(figure.Placements, shadow) : default;
        if (inLayer)
        {
            layer.Color = SKColors.White.WithAlpha(figure.Tint.Alpha);
            canvas.SaveLayer(bounds, layer);
        }
        foreach (var slot in order)
        {
            if (slot != shadow)
                DrawSlot(canvas, figure, current, slot);
        }
        if (figure.Dissolved > 0)
            Dissolve.Draw(canvas, bounds, figure.Dissolved);
        if (inLayer)
            canvas.Restore();
        canvas.Restore();
    }

    void DrawSlot(SKCanvas canvas, Figure figure, SpriteSheet current, int slot)
    {
        if (figure.Parts[slot] is null)
            return;
        canvas.Save();
        canvas.Concat(figure.Placements[slot].ToMatrix());
        current.Draw(canvas, slot, paint);
        canvas.Restore();
    }

    SpriteSheet? SheetFor(SKCanvas canvas, Figure figure)
    {
        var needed = SpriteSheets.SizeOf(canvas.PixelsPerUnit() * figure.Look.Scale);
        if (needed != size || (sheet ?? (object?)asked) is null)
        {
            size = needed;
            asked = library.Sheets.Get(figure.Parts, needed);
        }
        if (asked is not null && (asked.IsCompleted || library.WaitsForPictures))
        {
            sheet = asked.GetAwaiter().GetResult();
            asked = null;
        }
        return sheet;
    }
}
