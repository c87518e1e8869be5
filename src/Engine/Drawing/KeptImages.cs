namespace Engine;

/// <summary>
/// A picture as images of the sizes that it is shown at. Only a size that is asked for again and again gets one:
/// while a picture grows or shrinks, each frame would need its own. Where an image is wanted even then, that of another frame is
/// stretched until the size stays.
/// </summary>
sealed class KeptImages(Picture picture, ImageMemory memory) : IDisposable
{
    const int SteadyAfter = 3;
    const int ManyPixels = 1_000_000;

    /// <summary>How far an image may be stretched, and how much larger than needed it may be.</summary>
    const float MostGrowth = 1.5f, MostShrinking = 2;

    readonly Lock gate = new();
    readonly List<KeptImage> images = [];
    readonly Dictionary<(int, int), int> asked = [];
    bool disposed;

    /// <summary>While this is held no other thread takes an image away: whoever paints one holds it until it is painted.</summary>
    public Lock.Scope Hold() => gate.EnterScope();

    /// <summary>None when this size is not kept, or not yet.</summary>
    public SKImage? Find(int width, int height, bool atOnce = false)
    {
        SKImage? made;
        lock (gate)
        {
            if (IndexOf(width, height) is var kept and >= 0)
                return Use(kept);
            var isSteady = IsSteady(width, height);
            if (atOnce && !isSteady && FindStretchable(width, height) is var similar and >= 0)
            {
                PaintedFrame.SetRough();
                return Use(similar);
            }
            made = !disposed && (atOnce || isSteady) ? Add(width, height) : null;
        }
        if (made != null)
            memory.Tidy();
        return made;
    }

    /// <summary>Makes the image of a size that is not asked for yet, if there is room. Whoever asks meanwhile makes his own.</summary>
    public void AddAhead(int width, int height)
    {
        lock (gate)
        {
            if (disposed || IndexOf(width, height) >= 0)
                return;
        }
        if (!memory.HasRoomFor(new SKImageInfo(width, height).BytesSize64) || picture.Render(width, height, isUrgent: false) is not { } rendered)
            return;
        lock (gate)
        {
            if (disposed || IndexOf(width, height) >= 0)
                rendered.Dispose();
            else
                Keep(rendered);
        }
    }

    /// <summary>Unless somebody has looked at it since, or is busy with this picture: nobody waits here.</summary>
    public void GiveUp(KeptImage image, long unseenSince)
    {
        if (gate.IsHeldByCurrentThread || !gate.TryEnter())
            return;
        try
        {
            if (image.LastUse < unseenSince && images.Remove(image))
                Release(image);
        }
        finally
        {
            gate.Exit();
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            disposed = true;
            foreach (var image in images)
                Release(image);
            images.Clear();
        }
    }

    SKImage Use(int index)
    {
        var image = images[index];
        (image.LastUse, image.LastFrame) = (memory.Now, PaintedFrame.Number);
        MoveToEnd(index);
        return image.Image;
    }

    /// <summary>The image that the last frame showed, if this one can do with it; less than 0 for none.</summary>
    int FindStretchable(int width, int height)
    {
        var frame = PaintedFrame.Number;
        return frame == 0 ? -1 : images.FindLastIndex(image =>
            image.LastFrame >= frame - 1
            && width <= image.Image.Width * MostGrowth && height <= image.Image.Height * MostGrowth
            && width * MostShrinking >= image.Image.Width && height * MostShrinking >= image.Image.Height);
    }

    /// <summary>Less than 0 for none. The image that was used last is found first.</summary>
    int IndexOf(int width, int height)
    {
        var i = images.Count - 1;
        while (i >= 0 && (images[i].Image.Width != width || images[i].Image.Height != height))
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
        if (rendered != null)
            Keep(rendered);
        return rendered;
    }

    void Keep(SKImage rendered)
    {
        var most = rendered.Width * rendered.Height > ManyPixels ? 2 : 6;
        while (images.Count >= most)
        {
            Release(images[0]);
            images.RemoveAt(0);
        }
        var image = new KeptImage(this, rendered) { LastUse = memory.Now, LastFrame = PaintedFrame.Number };
        images.Add(image);
        memory.Add(image);
    }

    void Release(KeptImage image)
    {
        memory.Remove(image);
        image.Image.Dispose();
    }

    /// <summary>The image that was not used for longest stands first and is the next to go.</summary>
    void MoveToEnd(int index)
    {
        if (index == images.Count - 1)
            return;
        var image = images[index];
        images.RemoveAt(index);
        images.Add(image);
    }
}
