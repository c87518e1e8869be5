namespace Engine;

/// <summary>
/// A picture as images of the sizes that it is shown at. Only a size that is asked for again and again gets one:
/// while a picture grows or shrinks, each frame would need its own. Where an image is wanted even then, that of another frame is
/// stretched until the size stays.
/// </summary>
sealed class KeptImages(Picture picture, ImageMemory memory) : ImageShelf(memory)
{
    const int SteadyAfter = 3;
    const int ManyPixels = 1_000_000;

    /// <summary>How far an image may be stretched, and how much larger than needed it may be.</summary>
    const float MostGrowth = 1.5f, MostShrinking = 2;

    readonly Dictionary<(int, int), int> asked = [];

    /// <summary>None when this size is not kept, or not yet.</summary>
    public SKImage? Find(int width, int height, bool atOnce = false)
    {
        SKImage? made;
        lock (Gate)
        {
            if (IndexOf(width, height) is var kept and >= 0)
                return Use(kept);
            var isSteady = IsSteady(width, height);
            if (atOnce && !isSteady && FindStretchable(width, height) is var similar and >= 0)
            {
                PaintedFrame.SetRough();
                return Use(similar);
            }
            made = !IsDisposed && (atOnce || isSteady) ? Add(width, height) : null;
        }
        if (made is not null)
            Memory.Tidy();
        return made;
    }

    /// <summary>Makes the image of a size that is not asked for yet, if there is room. Whoever asks meanwhile makes his own.</summary>
    public void AddAhead(int width, int height)
    {
        lock (Gate)
        {
            if (IsDisposed || IndexOf(width, height) >= 0)
                return;
        }
        if (!Memory.HasRoomFor(new SKImageInfo(width, height).BytesSize64) || picture.Render(width, height, isUrgent: false) is not { } rendered)
            return;
        lock (Gate)
        {
            if (IsDisposed || IndexOf(width, height) >= 0)
                rendered.Dispose();
            else
                Keep(rendered);
        }
    }

    /// <summary>The image that the last frame showed, if this one can do with it; less than 0 for none.</summary>
    int FindStretchable(int width, int height)
    {
        var frame = PaintedFrame.Number;
        return frame == 0 ? -1 : Images.FindLastIndex(image =>
            image.LastFrame >= frame - 1
            && width <= image.Image.Width * MostGrowth && height <= image.Image.Height * MostGrowth
            && width * MostShrinking >= image.Image.Width && height * MostShrinking >= image.Image.Height);
    }

    /// <summary>Less than 0 for none. The image that was used last is found first.</summary>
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
            Keep(rendered);
        return rendered;
    }

    void Keep(SKImage rendered) => Keep(new KeptImage(this, rendered), most: rendered.Width * rendered.Height > ManyPixels ? 2 : 6);
}
