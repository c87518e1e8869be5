namespace Engine;

/// <summary>All parts of a look side by side in one image, which is many times faster to draw than their shapes.</summary>
sealed class SpriteSheet
{
    /// <summary>Pixels around each part, so that filtering doesn't blend it with its neighbour.</summary>
    const int Margin = 2;

    readonly Picture?[] parts;
    readonly SKRectI[] sources;
    readonly SKRect[] targets;
    readonly ImageMemoryPressure memoryPressure;
    readonly SKPixmap pixels;

    SpriteSheet(Picture?[] parts, SKRectI[] sources, SKRect[] targets, SKImage image)
    {
        this.parts = parts;
        this.sources = sources;
        this.targets = targets;
        Image = image;
        pixels = image.PeekPixels();
        memoryPressure = new(image);
    }

    public SKImage Image { get; }

    public void Draw(SKCanvas canvas, int slot, SKPaint paint)
    {
        if (parts[slot] is not null)
            canvas.DrawImage(Image, sources[slot], targets[slot], new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>The area of a part around its pivot; empty if the slot has none.</summary>
    public SKRect AreaOf(int slot) => targets[slot];

    /// <param name="toCanvas">From the part's pivot to the pixels of the canvas.</param>
    public void Blit(CompositeLayer layer, int slot, SKMatrix toCanvas)
    {
        if (parts[slot] is null)
            return;
        var (source, target) = (sources[slot], targets[slot]);
        var pixelsToUnits = SKMatrix.CreateScaleTranslation(target.Width / source.Width, target.Height / source.Height, target.Left, target.Top);
        layer.Blit(pixels, source, toCanvas.PreConcat(pixelsToUnits), outlivesFrame: true);
    }

    /// <param name="scale">Pixels per unit of the drawing.</param>
    public static SpriteSheet Create(PartLibrary library, string?[] ids, float scale)
    {
        var parts = Array.ConvertAll(ids, id => id is null ? null : library.Get(id));
        var sources = new Dictionary<Picture, SKRectI>();
        var distinctParts = parts.OfType<Picture>().Distinct().OrderByDescending(part => part.Bounds.Height).ToArray();
        // Roughly a square with a fifth of free space, but at least as wide as the widest part.
        var pixelCount = distinctParts.Sum(part => (float)PixelLength(part.Bounds.Width) * PixelLength(part.Bounds.Height));
        var width = distinctParts
            .Select(part => PixelLength(part.Bounds.Width))
            .Append((int)MathF.Sqrt(pixelCount * 1.2f))
            .Append(1)
            .Max();
        var (x, y, rowHeight) = (0, 0, 0);
        foreach (var part in distinctParts)
        {
            var (w, h) = (PixelLength(part.Bounds.Width), PixelLength(part.Bounds.Height));
            if (x + w > width)
                (x, y, rowHeight) = (0, y + rowHeight, 0);
            sources.Add(part, SKRectI.Create(x, y, w, h));
            x += w;
            rowHeight = Math.Max(rowHeight, h);
        }

        using var surface = SKSurface.Create(new SKImageInfo(width, Math.Max(1, y + rowHeight), SKImageInfo.PlatformColorType, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"There isn't enough memory for an image of {width} x {y + rowHeight}");
        foreach (var (part, source) in sources)
        {
            var target = SKRect.Create(source.Left + Margin, source.Top + Margin, part.Bounds.Width * scale, part.Bounds.Height * scale);
            part.PaintUncached(surface.Canvas, target);
        }

        return new SpriteSheet(
            parts,
            Array.ConvertAll(parts, part => part is null ? default : sources[part]),
            Array.ConvertAll(parts, part => part is null ? default : SKRect.Create(
                part.Bounds.Left - Margin / scale, part.Bounds.Top - Margin / scale, sources[part].Width / scale, sources[part].Height / scale)),
            surface.Snapshot());

        int PixelLength(float length) => (int)MathF.Ceiling(length * scale) + 2 * Margin;
    }
}
