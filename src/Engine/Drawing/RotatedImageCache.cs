namespace Engine;

/// <summary>
/// Caches a picture in its rotated positions, because the CPU needs many times as long to rotate a pixel as to copy it. A picture that
/// keeps moving gets no image.
/// </summary>
sealed class RotatedImageCache(ImageCacheBudget memory) : ImageCache(memory)
{
    const int SteadyAfter = 3;

    /// <summary>Images per picture. A whole board of notes can be made of one drawing.</summary>
    const int Most = 32;

    readonly Dictionary<ImageTransform, (long Frame, int Frames)> seen = [];
    (SKImage Of, SKPixmap Pixels)? last;

    /// <param name="upright">The unrotated picture at its display size.</param>
    /// <returns>Null until the picture has been still for some frames.</returns>
    public SKImage? Find(in ImageTransform hanging, SKImage upright)
    {
        SKImage? made;
        lock (Gate)
        {
            for (var i = Images.Count - 1; i >= 0; i--)
                if (Images[i].Hanging == hanging)
                    return Use(i);
            made = !IsDisposed && IsSteady(hanging) ? Turn(hanging, upright) : null;
        }
        if (made is not null)
            Memory.EvictUnused();
        return made;
    }

    /// <summary>Rotates the picture for this frame only.</summary>
    public void Paint(SKCanvas canvas, SKImage upright, SKRect box, SKPaint paint)
    {
        var toCanvas = canvas.TotalMatrix;
        if (CompositeLayer.Begin(canvas, toCanvas.MapRect(box)) is not { } collage)
            return;
        Lay(collage, upright, box, toCanvas);
        collage.Paint(canvas, paint);
    }

    bool IsSteady(in ImageTransform hanging)
    {
        if (seen.Count > 2 * Most)
            seen.Clear();
        var (frame, frames) = seen.GetValueOrDefault(hanging);
        if (frame != CurrentFrame.Number)
            seen[hanging] = (CurrentFrame.Number, ++frames);
        return frames >= SteadyAfter;
    }

    SKImage Turn(in ImageTransform hanging, SKImage upright)
    {
        seen.Remove(hanging);
        var collage = new CompositeLayer(hanging.Size);
        Lay(collage, upright, hanging.Box, hanging.ToImage);
        Keep(new CachedImage(this, collage.Image) { Hanging = hanging }, Most);
        return collage.Image;
    }

    void Lay(CompositeLayer collage, SKImage upright, SKRect box, SKMatrix toCanvas)
    {
        if (last?.Of != upright)
            last = (upright, upright.PeekPixels());
        var toBox = SKMatrix.CreateScaleTranslation(box.Width / upright.Width, box.Height / upright.Height, box.Left, box.Top);
        collage.Blit(last.Value.Pixels, upright.Info.Rect, toCanvas.PreConcat(toBox));
    }
}
