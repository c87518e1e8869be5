using SkiaSharp;

namespace Engine.Figures;

/// <summary>All parts of one look, drawn side by side into one picture at the size in which they are needed: many times quicker to draw than shapes.</summary>
sealed class SpriteSheet
{
    const int Margin = 2;

    readonly Part?[] parts;
    readonly SKRect[] sources;
    readonly SKRect[] targets;

    SpriteSheet(Part?[] parts, SKRect[] sources, SKRect[] targets, SKImage image)
    {
        this.parts = parts;
        this.sources = sources;
        this.targets = targets;
        Image = image;
    }

    public SKImage Image { get; }

    public void Draw(SKCanvas canvas, int slot, SKPaint paint)
    {
        if (parts[slot] is not null)
            canvas.DrawImage(Image, sources[slot], targets[slot], new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>A rectangle around all slots but one, for a layer that need not be as large as the canvas.</summary>
    public SKRect Cover(Placement[] placements, int except)
    {
        var cover = SKRect.Empty;
        for (var slot = 0; slot < parts.Length; slot++)
        {
            if (parts[slot] is null || slot == except)
                continue;
            var covered = placements[slot].ToMatrix().MapRect(targets[slot]);
            cover = cover.IsEmpty ? covered : SKRect.Union(cover, covered);
        }
        return cover;
    }

    /// <param name="scale">Pixels for one unit of the drawing.</param>
    public static SpriteSheet Create(PartLibrary library, string?[] ids, float scale)
    {
        var parts = Array.ConvertAll(ids, id => id is null ? null : library.Get(id));
        var places = new Dictionary<Part, SKRectI>();
        var different = parts.OfType<Part>().Distinct().OrderByDescending(part => part.Bounds.Height).ToArray();
        var width = different.Select(part => Size(part.Bounds.Width, scale)).Append((int)MathF.Sqrt(different.Sum(part => (float)Size(part.Bounds.Width, scale) * Size(part.Bounds.Height, scale)) * 1.2f)).Append(1).Max();
        var (x, y, row) = (0, 0, 0);
        foreach (var part in different)
        {
            var (w, h) = (Size(part.Bounds.Width, scale), Size(part.Bounds.Height, scale));
            if (x + w > width)
                (x, y, row) = (0, y + row, 0);
            places.Add(part, SKRectI.Create(x, y, w, h));
            x += w;
            row = Math.Max(row, h);
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, Math.Max(1, y + row), SKImageInfo.PlatformColorType, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"There is no room for a picture of {width} x {y + row}");
        foreach (var (part, place) in places)
        {
            surface.Canvas.Save();
            surface.Canvas.Translate(place.Left + Margin, place.Top + Margin);
            surface.Canvas.Scale(scale);
            surface.Canvas.Translate(-part.Bounds.Left, -part.Bounds.Top);
            surface.Canvas.DrawPicture(part.Picture);
            surface.Canvas.Restore();
        }

        return new SpriteSheet(
            parts,
            Array.ConvertAll(parts, part => part is null ? default : (SKRect)places[part]),
            Array.ConvertAll(parts, part => part is null ? default : SKRect.Create(
                part.Bounds.Left - Margin / scale, part.Bounds.Top - Margin / scale, places[part].Width / scale, places[part].Height / scale)),
            surface.Snapshot());
    }

    static int Size(float length, float scale) => (int)MathF.Ceiling(length * scale) + 2 * Margin;
}
