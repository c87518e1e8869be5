namespace Engine;

/// <summary>
/// Tells the garbage collector the real size of an image that isn't disposed. Otherwise hundreds of megabytes could wait for it.
/// </summary>
sealed class ImageMemoryPressure
{
    readonly long bytes;

    public ImageMemoryPressure(SKImage image)
    {
        bytes = image.Info.BytesSize64;
        GC.AddMemoryPressure(bytes);
    }

    ~ImageMemoryPressure() => GC.RemoveMemoryPressure(bytes);
}
