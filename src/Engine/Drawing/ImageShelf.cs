namespace Engine;

/// <summary>Images of one picture. Those that were not used for longest stand first and are the next to go.</summary>
abstract class ImageShelf(ImageMemory memory) : IDisposable
{
    protected ImageMemory Memory => memory;

    protected Lock Gate { get; } = new();

    protected List<KeptImage> Images { get; } = [];

    protected bool IsDisposed { get; private set; }

    /// <summary>While this is held no other thread takes an image away: whoever paints one holds it until it is painted.</summary>
    public Lock.Scope Hold() => Gate.EnterScope();

    /// <summary>Unless somebody has looked at it since, or is busy with this picture: nobody waits here.</summary>
    public void GiveUp(KeptImage image, long unseenSince)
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
        (image.LastUse, image.LastFrame) = (memory.Now, PaintedFrame.Number);
        if (index < Images.Count - 1)
        {
            Images.RemoveAt(index);
            Images.Add(image);
        }
        return image.Image;
    }

    /// <param name="most">So many can stand here.</param>
    protected void Keep(KeptImage image, int most)
    {
        while (Images.Count >= most)
        {
            Release(Images[0]);
            Images.RemoveAt(0);
        }
        (image.LastUse, image.LastFrame) = (memory.Now, PaintedFrame.Number);
        Images.Add(image);
        memory.Add(image);
    }

    void Release(KeptImage image)
    {
        memory.Remove(image);
        image.Image.Dispose();
    }
}
