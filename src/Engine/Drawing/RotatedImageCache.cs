namespace Engine;

/// <summary>
/// Caches a picture in its rotated positions, because the CPU needs many times as long to rotate a pixel as to copy it. A picture that
/// keeps moving gets no image.
/// </summary>
sealed class RotatedImageCache(ImageCacheBudget budget) : ImageCache(budget)
{
    const int FramesUntilSteady = 3;

    /// <summary>Images per picture. Many notes on a board can share one drawing.</summary>
    const int MaxImages = 32;

    readonly Dictionary<ImageTransform, (long LastFrame, int Count)> frameCounts = [];
    (SKImage Image, SKPixmap Pixels)? latestPixels;

    /// <param name="upright">The unrotated picture at its display size.</param>
    /// <returns>Null until the picture has been still for some frames.</returns>
    public SKImage? Find(in ImageTransform transform, SKImage upright)
    {
        SKImage? created;
        lock (Gate)
        {
            for (var i = Images.Count - 1; i >= 0; i--)
                if (Images[i].Transform == transform)
                    return Use(i);
            created = !IsDisposed && IsSteady(transform) ? Rotate(transform, upright) : null;
        }
        if (created is not null)
            Budget.EvictUnused();
        return created;
    }

    /// <summary>Rotates the picture for this frame only.</summary>
    public void Paint(SKCanvas canvas, SKImage upright, SKRect box, SKPaint paint)
    {
        var toCanvas = canvas.TotalMatrix;
        if (CompositeLayer.Begin(canvas, toCanvas.MapRect(box)) is not { } layer)
            return;
        Blit(layer, upright, box, toCanvas);
        layer.Paint(canvas, paint);
    }

    bool IsSteady(in ImageTransform transform)
    {
        // Forgets positions of pictures that kept moving.
        if (frameCounts.Count > 2 * MaxImages)
            frameCounts.Clear();
        var (lastFrame, count) = frameCounts.GetValueOrDefault(transform);
        if (lastFrame != CurrentFrame.Number)
            frameCounts[transform] = (CurrentFrame.Number, ++count);
        return count >= FramesUntilSteady;
    }

    SKImage Rotate(in ImageTransform transform, SKImage upright)
    {
        frameCounts.Remove(transform);
        var layer = new CompositeLayer(transform.Size);
        Blit(layer, upright, transform.Box, transform.ToImage);
        Store(new CachedImage(this, layer.Image) { Transform = transform }, MaxImages);
        return layer.Image;
    }

    void Blit(CompositeLayer layer, SKImage upright, SKRect box, SKMatrix toCanvas)
    {
        if (latestPixels?.Image != upright)
            latestPixels = (upright, upright.PeekPixels());
        var toBox = SKMatrix.CreateScaleTranslation(box.Width / upright.Width, box.Height / upright.Height, box.Left, box.Top);
        layer.Blit(latestPixels.Value.Pixels, upright.Info.Rect, toCanvas.PreConcat(toBox));
    }
}
