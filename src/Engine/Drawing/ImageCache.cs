namespace Engine;

/// <summary>Cached images of one picture, least recently used first.</summary>
abstract class ImageCache(ImageCacheBudget budget) : IDisposable
{
    protected ImageCacheBudget Budget => budget;

    protected Lock Gate { get; } = new();

    protected List<CachedImage> Images { get; } = [];

    protected bool IsDisposed { get; private set; }

    /// <summary>Keeps other threads from evicting images. Hold it while drawing one.</summary>
    public Lock.Scope AcquireLock() => Gate.EnterScope();

    /// <summary>Evicts an image unless it was used after <paramref name="unusedSince"/>. Does nothing while the picture is locked, instead of waiting.</summary>
    public void TryEvict(CachedImage image, long unusedSince)
    {
        if (Gate.IsHeldByCurrentThread || !Gate.TryEnter())
            return;
        try
        {
            if (image.LastUse < unusedSince && Images.Remove(image))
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
        (image.LastUse, image.LastFrame) = (budget.Now, CurrentFrame.Number);
        if (index < Images.Count - 1)
        {
            Images.RemoveAt(index);
            Images.Add(image);
        }
        return image.Image;
    }

    /// <param name="maxCount">The maximum number of images.</param>
    protected void Store(CachedImage image, int maxCount)
    {
        while (Images.Count >= maxCount)
        {
            Release(Images[0]);
            Images.RemoveAt(0);
        }
        (image.LastUse, image.LastFrame) = (budget.Now, CurrentFrame.Number);
        Images.Add(image);
        budget.Add(image);
    }

    void Release(CachedImage image)
    {
        budget.Remove(image);
        image.Image.Dispose();
    }
}
