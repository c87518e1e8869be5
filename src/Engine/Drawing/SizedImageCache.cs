namespace Engine;

/// <summary>
/// Caches a picture at the sizes at which it is shown. Only a size that is asked for repeatedly gets an image, because a picture that
/// grows or shrinks would need a new one in each frame. A caller that needs an image at once gets that of the last frame to stretch, until
/// the size is steady.
/// </summary>
sealed class SizedImageCache(Picture picture, ImageCacheBudget budget) : ImageCache(budget)
{
    const int SteadyAfter = 3;
    const int ManyPixels = 1_000_000;

    /// <summary>How far an image of another size may be enlarged, and how far reduced.</summary>
    const float MostGrowth = 1.5f, MostShrinking = 2;

    readonly Dictionary<(int, int), int> asked = [];

    /// <summary>Null while this size has no image.</summary>
    public SKImage? Find(int width, int height, bool atOnce = false)
    {
        SKImage? made;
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
            made = !IsDisposed && (atOnce || isSteady) ? Add(width, height) : null;
        }
        if (made is not null)
            Budget.EvictUnused();
        return made;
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

    /// <summary>The index of an image that the last frame showed and that can be stretched to this size, or -1.</summary>
    int FindStretchable(int width, int height)
    {
        var frame = CurrentFrame.Number;
        return frame == 0 ? -1 : Images.FindLastIndex(image =>
            image.LastFrame >= frame - 1
            && width <= image.Image.Width * MostGrowth && height <= image.Image.Height * MostGrowth
            && width * MostShrinking >= image.Image.Width && height * MostShrinking >= image.Image.Height);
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
        if (asked.Count > 32)
            asked.Clear();
        var times = asked.GetValueOrDefault((width, height)) + 1;
        asked[(width, height)] = times;
        return times >= SteadyAfter;
    }

    SKImage? Add(int width, int height)
    {
        asked.Remove((width, height));
        var rendered = picture.Render(width, height);
        if (rendered is not null)
            Store(rendered);
        return rendered;
    }

    void Store(SKImage rendered) => Store(new CachedImage(this, rendered), most: rendered.Width * rendered.Height > ManyPixels ? 2 : 6);
}
