namespace Engine;

/// <summary>All parts of one look, drawn side by side into one picture at the size in which they are needed: many times quicker to draw than shapes.</summary>
sealed class SpriteSheet
{
    readonly Picture?[] parts;
    readonly SKRect[] sources;
    readonly SKRect[] targets;
    readonly SKShader?[] shaders;
    readonly ImageWeight weight;

    SpriteSheet(Picture?[] parts, SKRect[] sources, SKRect[] targets, SKImage image)
    {
        this.parts = parts;
        this.sources = sources;
        this.targets = targets;
        shaders = new SKShader?[parts.Length];
        Image = image;
        weight = new(image);
    }

    public SKImage Image { get; }

    public void Draw(SKCanvas canvas, int slot, SKPaint paint)
    {
        if (parts[slot] is not null)
            canvas.DrawImage(Image, sources[slot], targets[slot], new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    /// <summary>The same picture, without the work for all that is transparent around the part: the processor has to turn every pixel.</summary>
    /// <param name="shape">The part lies wholly within it, and it reaches no further than <see cref="PartLibrary.ShapeWidth"/>.</param>
    public void Draw(SKCanvas canvas, int slot, SKPaint paint, SKPath shape)
    {
        if (parts[slot] is null)
            return;
        paint.Shader = shaders[slot] ??= CreateShader(slot);
        canvas.DrawPath(shape, paint);
        paint.Shader = null;
    }

    /// <param name="scale">Pixels for one unit of the drawing.</param>
    public static SpriteSheet Create(PartLibrary library, string?[] ids, float scale)
    {
        var parts = Array.ConvertAll(ids, id => id is null ? null : library.Get(id));
        var places = new Dictionary<Picture, SKRectI>();
        var margin = 2 + (int)MathF.Ceiling(PartLibrary.ShapeWidth * scale);
        var different = parts.OfType<Picture>().Distinct().OrderByDescending(part => part.Bounds.Height).ToArray();
        var width = different.Select(part => Size(part.Bounds.Width)).Append((int)MathF.Sqrt(different.Sum(part => (float)Size(part.Bounds.Width) * Size(part.Bounds.Height)) * 1.2f)).Append(1).Max();
        var (x, y, row) = (0, 0, 0);
        foreach (var part in different)
        {
            var (w, h) = (Size(part.Bounds.Width), Size(part.Bounds.Height));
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
            part.PaintOnce(surface.Canvas, SKRect.Create(place.Left + margin, place.Top + margin, part.Bounds.Width * scale, part.Bounds.Height * scale));
        }

        return new SpriteSheet(
            parts,
            Array.ConvertAll(parts, part => part is null ? default : (SKRect)places[part]),
            Array.ConvertAll(parts, part => part is null ? default : SKRect.Create(
                part.Bounds.Left - margin / scale, part.Bounds.Top - margin / scale, places[part].Width / scale, places[part].Height / scale)),
            surface.Snapshot());

        int Size(float length) => (int)MathF.Ceiling(length * scale) + 2 * margin;
    }

    SKShader CreateShader(int slot)
    {
        var (source, target) = (sources[slot], targets[slot]);
        var scale = target.Width / source.Width;
        return Image.ToShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScaleTranslation(scale, scale, target.Left - source.Left * scale, target.Top - source.Top * scale));
    }
}
