namespace Engine;

/// <summary>
/// A picture as images of the sizes that it is shown at. Only a size that is asked for again and again gets one:
/// while a picture grows or shrinks, each frame would need its own.
/// </summary>
sealed class KeptImages(Picture picture) : IDisposable
{
    const int SteadyAfter = 3;
    const int ManyPixels = 1_000_000;

    readonly Lock gate = new();
    readonly List<SKImage> images = [];
    readonly Dictionary<(int, int), int> asked = [];
    bool disposed;

    /// <summary>None when this size is not kept, or not yet.</summary>
    public SKImage? Find(int width, int height, bool atOnce = false)
    {
        lock (gate)
        {
            for (var i = images.Count - 1; i >= 0; i--)
            {
                var image = images[i];
                if (image.Width != width || image.Height != height)
                    continue;
                MoveToEnd(i);
                return image;
            }
            return !disposed && (atOnce || IsSteady(width, height)) ? Add(width, height) : null;
        }
    }

    public void Dispose()
    {
        lock (gate)
        {
            disposed = true;
            foreach (var image in images)
                image.Dispose();
            images.Clear();
        }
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
        var image = picture.Render(width, height);
        if (image == null)
            return null;
        var most = width * height > ManyPixels ? 2 : 6;
        while (images.Count >= most)
        {
            images[0].Dispose();
            images.RemoveAt(0);
        }
        images.Add(image);
        return image;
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
