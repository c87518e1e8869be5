namespace Engine;

/// <summary>
/// Caches a picture at the sizes at which it is shown. Only a size that is requested repeatedly gets an image, because a picture that
/// grows or shrinks would need a new one in each frame. A caller that needs an image at once gets the one of the previous frame to stretch,
/// until the size is steady.
/// </summary>
sealed class SizedImageCache(Picture picture, ImageCacheBudget budget) : ImageCache(budget)
{
    const int RequestsUntilSteady = 3;
    const int LargePixelCount = 1_000_000;

    /// <summary>Images per picture. Fewer are kept when a large one is added, because that takes 4 MB or more.</summary>
    const int MaxImages = 6, MaxImagesWithLarge = 2;

    /// <summary>How far an image of another size may be enlarged, and how far reduced.</summary>
    const float MaxEnlargement = 1.5f, MaxReduction = 2;

    readonly Dictionary<(int, int), int> requestCounts = [];

    /// <summary>Null while this size has no image.</summary>
    public SKImage? Find(int width, int height, bool atOnce = false)
    {
        SKImage? created;
        lock (Gate)
        {
            if (IndexOf(width, height) is var index and >= 0)
                return Use(index);
            var isSteady = IsSteady(width, height);
            if (atOnce && !isSteady && FindStretchable(width, height) is var similar and >= 0)
            {
                CurrentFrame.RequestSharpFrame();
                return Use(similar);
            }
            created = !IsDisposed && (atOnce || isSteady) ? Add(width, height) : null;
        }
        if (created is not null)
            Budget.EvictUnused();
        return created;
    }

    /// <summary>Makes an image before it is needed, if there is memory. Renders outside of the lock, so that no caller waits.</summary>
    public void Prefetch(int width, int height)
    {
        lock (Gate)
        {
            if (IsDisposed || IndexOf(width, height) >= 0)
                return;
        }
        if (!Budget.HasSpaceFor(new SKImageInfo(width, height).BytesSize64) || picture.Render(width, height, isUrgent: false) is not { } rendered)
            return;
        lock (Gate)
        {
            if (IsDisposed || IndexOf(width, height) >= 0)
                rendered.Dispose();
            else
                Store(rendered);
        }
    }

    /// <summary>The index of an image that the previous frame showed and that can be stretched to this size, or -1.</summary>
    int FindStretchable(int width, int height)
    {
        var frame = CurrentFrame.Number;
        return frame == 0 ? -1 : Images.FindLastIndex(image =>
            image.LastFrame >= frame - 1
            && width <= image.Image.Width * MaxEnlargement && height <= image.Image.Height * MaxEnlargement
            && width * MaxReduction >= image.Image.Width && height * MaxReduction >= image.Image.Height);
    }

    /// <summary>Returns -1 if there is none. Searches from the end, where the most recently used image is.</summary>
    int IndexOf(int width, int height)
    {
        var i = Images.Count - 1;
        while (i >= 0 && (Images[i].Image.Width != width || Images[i].Image.Height != height))
            i--;
        return i;
    }

    bool IsSteady(int width, int height)
    {
        // Forgets sizes that were only passed through.
        if (requestCounts.Count > 32)
            requestCounts.Clear();
        var count = requestCounts.GetValueOrDefault((width, height)) + 1;
        requestCounts[(width, height)] = count;
        return count >= RequestsUntilSteady;
    }

    SKImage? Add(int width, int height)
    {
        requestCounts.Remove((width, height));
        var rendered = picture.Render(width, height);
        if (rendered is not null)
            Store(rendered);
        return rendered;
    }

    void Store(SKImage rendered)
    {
        var isLarge = rendered.Width * rendered.Height > LargePixelCount;
        Store(new CachedImage(this, rendered), isLarge ? MaxImagesWithLarge : MaxImages);
    }
}
