namespace Engine;

/// <summary>
/// A vector drawing, a bitmap or a composition of others, sharp at any size. A size that is shown repeatedly is cached as an image, so
/// that a still screen only copies pixels.
/// </summary>
public sealed class Picture : IDisposable
{
    /// <summary>The longest side of an image, in pixels.</summary>
    const int MaxSide = 4096;

    /// <summary>
    /// A larger picture is rendered on all cores. It is cached when it is first shown, because painting it twice costs more than an image
    /// that isn't reused.
    /// </summary>
    const int LargePixelCount = 100_000;

    [ThreadStatic]
    static SKPaint? sharedPaint;

    readonly Action<SKCanvas> draw;
    readonly IDisposable? content;
    readonly SizedImageCache images;
    RotatedImageCache? rotated;

    bool disposed;

    /// <param name="content">Disposed with the picture.</param>
    Picture(SKRect bounds, Action<SKCanvas> draw, IDisposable? content = null)
    {
        Bounds = bounds;
        this.draw = draw;
        this.content = content;
        images = new SizedImageCache(this, ImageCacheBudget.Shared);
    }

    /// <summary>The area that the picture covers, in its own units. A part drawn around its pivot starts below 0.</summary>
    public SKRect Bounds { get; }

    public Vector2 Size => new(Bounds.Width, Bounds.Height);

    /// <summary>Whether it is only ever shown at one size. Then it is cached the first time, not after a few frames.</summary>
    public bool HasFixedSize { get; private init; }

    /// <summary>Whether it is composed of other pictures. Painting that is slow, so it is cached the first time.</summary>
    bool IsComposed { get; init; }

    /// <summary>Whether this is the placeholder for a missing picture.</summary>
    public bool IsMissing { get; private init; }

    /// <summary>
    /// Decodes PNG, JPEG or WebP, also from untrusted sources. The caller disposes the picture. Null if it can't be decoded or has a side
    /// of more than 4096 pixels.
    /// </summary>
    public static Picture? FromBytes(byte[] data)
    {
        using var memory = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(memory);
        if (codec is null || codec.Info.Width > MaxSide || codec.Info.Height > MaxSide)
            return null;
        using var bitmap = SKBitmap.Decode(codec);
        return bitmap is null ? null : FromImage(SKImage.FromBitmap(bitmap));
    }

    /// <summary>
    /// Reads one of the game's own vector drawings. Not for untrusted ones, which could refer to files of this computer. The caller
    /// disposes the picture. Null if it draws nothing.
    /// </summary>
    public static Picture? FromSvg(string svg) => SvgFile.Read(svg);

    /// <summary>Takes ownership of the image.</summary>
    public static Picture FromImage(SKImage image) =>
        new(SKRect.Create(image.Width, image.Height), canvas => canvas.DrawImage(image, 0, 0, WithMipmaps), image);

    /// <summary>Combines several pictures into one that is composed only once for each size.</summary>
    /// <param name="draw">Paints into an area of <paramref name="size"/>. Called again for each new size.</param>
    public static Picture Compose(Vector2 size, Action<SKCanvas> draw)
    {
        var bounds = SKRect.Create(size.X, size.Y);
        return new(bounds, Draw) { IsComposed = true };

        // The canvas may be the window itself, where clearing it would clear everything else.
        void Draw(SKCanvas canvas)
        {
            canvas.Save();
            canvas.ClipRect(bounds);
            draw(canvas);
            canvas.Restore();
        }
    }

    /// <summary>
    /// A part of this picture as a picture of its own, for what is always shown at the size of the window. A landscape that is
    /// wider than an image can be is cropped into several parts: they stay sharp, and only the visible ones cost anything.
    /// </summary>
    /// <param name="part">In the units of this picture.</param>
    /// <param name="light">Multiplied with all colours. The part must be opaque, otherwise this also changes what is below it.</param>
    public Picture Crop(SKRect part, SKColor? light = null)
    {
        var lightPaint = light is { } color ? new SKPaint { Color = color, BlendMode = SKBlendMode.Modulate } : null;
        return new(part, Draw) { HasFixedSize = true };

        void Draw(SKCanvas canvas)
        {
            canvas.Save();
            canvas.ClipRect(part);
            draw(canvas);
            if (lightPaint is not null)
                canvas.DrawRect(part, lightPaint);
            canvas.Restore();
        }
    }

    /// <summary>This picture with something transparent over it, such as a haze. The shape stays the same.</summary>
    /// <param name="overlay">In the units of this picture.</param>
    public Picture WithOverlay(SKShader overlay)
    {
        var overlayPaint = new SKPaint { Shader = overlay, BlendMode = SKBlendMode.SrcATop };
        return new(Bounds, Draw) { HasFixedSize = HasFixedSize };

        void Draw(SKCanvas canvas)
        {
            canvas.SaveLayer(Bounds, paint: null);
            draw(canvas);
            canvas.DrawRect(Bounds, overlayPaint);
            canvas.Restore();
        }
    }

    /// <summary>
    /// Makes the image for a size in advance, so that the first frame that shows it doesn't wait. Can be called on any thread.
    /// </summary>
    /// <param name="scale">Pixels per unit.</param>
    public void Prepare(float scale) => images.Find(ToPixels(Bounds.Width * scale), ToPixels(Bounds.Height * scale), atOnce: true);

    /// <summary>
    /// Like <see cref="Prepare"/>, but for what may be needed later: works on this thread alone, only while there is memory for more images,
    /// and never blocks another thread that paints the picture. Don't dispose the picture meanwhile.
    /// </summary>
    /// <inheritdoc cref="Prepare"/>
    public void Prefetch(float scale) => images.Prefetch(ToPixels(Bounds.Width * scale), ToPixels(Bounds.Height * scale));

    /// <param name="box">The picture is stretched to fill it.</param>
    /// <param name="filter">One of <see cref="ColorFilters"/>.</param>
    public void Paint(SKCanvas canvas, SKRect box, float alpha = 1, SKColorFilter? filter = null)
    {
        if (alpha <= 0 || !(box.Width > 0 && box.Height > 0))
            return;
        var matrix = canvas.TotalMatrix;
        var scale = GetScale(matrix);
        var width = ToPixels(box.Width * scale.X);
        var height = ToPixels(box.Height * scale.Y);
        // A rotated picture can't be aligned. One that is larger than the largest image is stretched.
        var isAligned = IsUpright(matrix) && Math.Max(width, height) < MaxSide;
        var corner = isAligned ? RoundToPixel(box, matrix) : default;
        if (isAligned)
            box = AlignToPixels(corner, matrix, width, height);
        using (images.AcquireLock())
        {
            var atOnce = HasFixedSize || (IsComposed || IsLarge(width, height)) && IsMostlyVisible(canvas, box);
            if (images.Find(width, height, atOnce) is { } image)
            {
                if (isAligned && image.Width == width && image.Height == height)
                    PaintPixels(canvas, image, corner, GetPaint(alpha, filter));
                else if (CurrentFrame.IsOnCpu && !IsUpright(matrix))
                    PaintRotated(canvas, image, box, GetPaint(alpha, filter));
                else
                    PaintStretched(canvas, image, box, GetPaint(alpha, filter));
                return;
            }
        }
        if (!disposed)
            PaintContent(canvas, box, alpha, filter);
    }

    /// <summary>Stretches the image of a fixed scale, because a camera that zooms would need a new image in each frame.</summary>
    /// <param name="scale">Pixels per unit of that image.</param>
    public void PaintStretched(SKCanvas canvas, SKRect box, float scale, float alpha = 1)
    {
        using (images.AcquireLock())
            if (images.Find(ToPixels(Bounds.Width * scale), ToPixels(Bounds.Height * scale), atOnce: true) is { } image)
                PaintStretched(canvas, image, box, GetPaint(alpha));
    }

    /// <summary>Paints without caching an image, for what becomes part of another picture.</summary>
    internal void PaintUncached(SKCanvas canvas, SKRect box)
    {
        if (!disposed)
            PaintContent(canvas, box);
    }

    /// <summary>Multiplies the colours and the opacity with <paramref name="tint"/>.</summary>
    public void Paint(SKCanvas canvas, SKRect box, SKColor tint) =>
        Paint(canvas, box, tint.Alpha / 255f, ColorFilters.Tint(tint));

    /// <summary>Paints as large as fits into the box, centred and with the same aspect ratio.</summary>
    public void PaintWithin(SKCanvas canvas, SKRect box, float alpha = 1, SKColorFilter? filter = null) =>
        Paint(canvas, FitInto(box), alpha, filter);

    /// <summary>Covers the box, centred and with the same aspect ratio. Two sides may reach beyond it.</summary>
    public void PaintCovering(SKCanvas canvas, SKRect box, float alpha = 1, SKColorFilter? filter = null) =>
        Paint(canvas, CenterIn(box, Math.Max(box.Width / Bounds.Width, box.Height / Bounds.Height)), alpha, filter);

    public SKRect FitInto(SKRect box) => CenterIn(box, Math.Min(box.Width / Bounds.Width, box.Height / Bounds.Height));

    /// <summary>Paints a nine-patch: the corners keep their size, the rest is stretched.</summary>
    /// <param name="edges">Widths of the borders that are not stretched, in units of the picture.</param>
    public void PaintSliced(SKCanvas canvas, SKRect box, EdgeInsets edges, float alpha = 1, SKColorFilter? filter = null)
    {
        if (alpha <= 0 || !(box.Width > 0 && box.Height > 0))
            return;
        var scale = GetScale(canvas.TotalMatrix);
        using var imageLock = images.AcquireLock();
        var image = images.Find(ToPixels(Bounds.Width * scale.X), ToPixels(Bounds.Height * scale.Y), atOnce: true);
        if (image is null)
            return;
        var (unitX, unitY) = (image.Width / Bounds.Width, image.Height / Bounds.Height);
        var left = Math.Clamp((int)MathF.Round(edges.Left * unitX), 0, image.Width - 1);
        var top = Math.Clamp((int)MathF.Round(edges.Top * unitY), 0, image.Height - 1);
        var right = Math.Clamp(image.Width - (int)MathF.Round(edges.Right * unitX), left + 1, image.Width);
        var bottom = Math.Clamp(image.Height - (int)MathF.Round(edges.Bottom * unitY), top + 1, image.Height);
        canvas.Save();
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(1 / unitX, 1 / unitY);
        canvas.DrawImageNinePatch(
            image, new SKRectI(left, top, right, bottom), SKRect.Create(box.Width * unitX, box.Height * unitY),
            SKFilterMode.Linear, GetPaint(alpha, filter));
        canvas.Restore();
    }

    /// <summary>Masks everything that is painted until the result is disposed: it only shows where this picture is opaque.</summary>
    public MaskScope Mask(SKCanvas canvas, SKRect box) => new(this, canvas, box);

    public void Dispose()
    {
        disposed = true;
        images.Dispose();
        rotated?.Dispose();
        content?.Dispose();
    }

    /// <param name="vector">The picture takes ownership.</param>
    /// <param name="bounds">By default the bounds of <paramref name="vector"/>.</param>
    internal static Picture FromVector(SKPicture vector, SKRect? bounds = null, bool isMissing = false) =>
        new(bounds ?? vector.CullRect, canvas => canvas.DrawPicture(vector), vector) { IsMissing = isMissing };

    /// <param name="isUrgent">Whether all cores may help.</param>
    internal SKImage? Render(int width, int height, bool isUrgent = true)
    {
        // Outside of a frame nothing is stretched. The image is cached, so what it is composed of must be sharp.
        var frame = CurrentFrame.Number;
        CurrentFrame.Number = 0;
        try
        {
            return RenderSharply(width, height, isUrgent);
        }
        finally
        {
            CurrentFrame.Number = frame;
        }
    }

    SKImage? RenderSharply(int width, int height, bool isUrgent)
    {
        if (isUrgent && IsLarge(width, height))
            return RenderInStrips(width, height);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        if (surface is null)
            return null;
        PaintContent(surface.Canvas, SKRect.Create(width, height));
        return surface.Snapshot();
    }

    SKImage? RenderInStrips(int width, int height)
    {
        using var bitmap = new SKBitmap();
        if (!bitmap.TryAllocPixels(new SKImageInfo(width, height)))
            return null;
        using (var parallelSurface = new ParallelSurface(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes))
        {
            var canvas = parallelSurface.Begin();
            canvas.Clear();
            PaintContent(canvas, SKRect.Create(width, height));
            parallelSurface.Paint();
        }
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    void PaintRotated(SKCanvas canvas, SKImage upright, SKRect box, SKPaint paint)
    {
        rotated ??= new RotatedImageCache(ImageCacheBudget.Shared);
        var transform = ImageTransform.Create(canvas.TotalMatrix, box, out var corner);
        using var imageLock = rotated.AcquireLock();
        if (rotated.Find(transform, upright) is { } image)
            PaintPixels(canvas, image, corner, paint);
        else
            rotated.Paint(canvas, upright, box, paint);
    }

    SKRect CenterIn(SKRect box, float scale)
    {
        var (width, height) = (Bounds.Width * scale, Bounds.Height * scale);
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }

    void PaintContent(SKCanvas canvas, SKRect box, float alpha = 1, SKColorFilter? filter = null)
    {
        canvas.Save();
        if (alpha < 1 || filter is not null)
            canvas.SaveLayer(box, GetPaint(alpha, filter));
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Bounds.Width, box.Height / Bounds.Height);
        canvas.Translate(-Bounds.Left, -Bounds.Top);
        draw(canvas);
        if (alpha < 1 || filter is not null)
            canvas.Restore();
        canvas.Restore();
    }

    static void PaintStretched(SKCanvas canvas, SKImage image, SKRect box, SKPaint paint) =>
        canvas.DrawImage(image, box, WithoutMipmaps, paint);

    /// <summary>For an image at about its own size. Without mipmaps the CPU rotates it many times faster.</summary>
    static SKSamplingOptions WithoutMipmaps => new(SKFilterMode.Linear);

    static SKSamplingOptions WithMipmaps => new(SKFilterMode.Linear, SKMipmapMode.Linear);

    static bool IsLarge(int width, int height) => width * height > LargePixelCount;

    /// <summary>
    /// False for a picture far larger than the window: painting the small visible part is cheaper than making the image.
    /// </summary>
    static bool IsMostlyVisible(SKCanvas canvas, SKRect box)
    {
        var visible = SKRect.Intersect(canvas.LocalClipBounds, box);
        return visible.Width * visible.Height * 2 > box.Width * box.Height;
    }

    static int ToPixels(float length) => Math.Clamp((int)MathF.Round(length), 1, MaxSide);

    static Vector2 GetScale(SKMatrix matrix) => new(
        MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY),
        MathF.Sqrt(matrix.ScaleY * matrix.ScaleY + matrix.SkewX * matrix.SkewX));

    static bool IsUpright(SKMatrix matrix) =>
        matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0, Persp0: 0, Persp1: 0 };

    /// <summary>Rounds to whole pixels, because an image between them would be blurred.</summary>
    static SKPoint RoundToPixel(SKRect box, SKMatrix matrix) =>
        new(MathF.Round(box.Left * matrix.ScaleX + matrix.TransX), MathF.Round(box.Top * matrix.ScaleY + matrix.TransY));

    static SKRect AlignToPixels(SKPoint corner, SKMatrix matrix, int width, int height) => SKRect.Create(
        (corner.X - matrix.TransX) / matrix.ScaleX, (corner.Y - matrix.TransY) / matrix.ScaleY,
        width / matrix.ScaleX, height / matrix.ScaleY);

    /// <summary>
    /// Copies the pixels without the matrix of the canvas. The rounding error of a scaled matrix would make the CPU interpolate, many
    /// times slower and with the same result.
    /// </summary>
    static void PaintPixels(SKCanvas canvas, SKImage image, SKPoint corner, SKPaint paint)
    {
        canvas.Save();
        canvas.SetMatrix(SKMatrix.CreateTranslation(corner.X, corner.Y));
        canvas.DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.Restore();
    }

    static SKPaint GetPaint(float alpha, SKColorFilter? filter = null)
    {
        sharedPaint ??= new SKPaint { IsAntialias = true };
        sharedPaint.Color = SKColors.White.MultiplyAlpha(alpha);
        sharedPaint.ColorFilter = filter;
        return sharedPaint;
    }
}
