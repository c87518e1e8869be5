namespace Engine;

/// <summary>
/// Tells the garbage collector the real size of an image that isn't disposed. Otherwise hundreds of megabytes could pile up before it runs.
/// The object that owns the image keeps this in a field.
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
