namespace Engine;

/// <summary>Cached images of one picture, least recently used first.</summary>
abstract class ImageCache(ImageCacheBudget memory) : IDisposable
{
    protected ImageCacheBudget Budget => memory;

    protected Lock Gate { get; } = new();

    protected List<CachedImage> Images { get; } = [];

    protected bool IsDisposed { get; private set; }

    /// <summary>Keeps other threads from evicting images. Hold it while drawing one.</summary>
    public Lock.Scope AcquireLock() => Gate.EnterScope();

    /// <summary>Evicts the image if it wasn't used since. Does nothing while the picture is locked, instead of waiting.</summary>
    public void TryEvict(CachedImage image, long unseenSince)
    {
        if (Gate.IsHeldByCurrentThread || !Gate.TryEnter())
            return;
        try
        {
            if (image.LastUse < unseenSince && Images.Remove(image))
                Release(image);
        }
        finally
        {
            Gate.Exit();
        }
    }

    public void Dispose()
    {
        lock (Gate)
        {
            IsDisposed = true;
            foreach (var image in Images)
                Release(image);
            Images.Clear();
        }
    }

    protected SKImage Use(int index)
    {
        var image = Images[index];
        (image.LastUse, image.LastFrame) = (memory.Now, CurrentFrame.Number);
        if (index < Images.Count - 1)
        {
            Images.RemoveAt(index);
            Images.Add(image);
        }
        return image.Image;
    }

    /// <param name="most">The maximum number of images.</param>
    protected void Keep(CachedImage image, int most)
    {
        while (Images.Count >= most)
        {
            Release(Images[0]);
            Images.RemoveAt(0);
        }
        (image.LastUse, image.LastFrame) = (memory.Now, CurrentFrame.Number);
        Images.Add(image);
        memory.Add(image);
    }

    void Release(CachedImage image)
    {
        memory.Remove(image);
        image.Image.Dispose();
    }
}
