namespace Engine;

/// <summary>
/// Tells the garbage collector what an image weighs that nobody disposes. It sees only a small object, and would let hundreds
/// of megabytes wait.
/// </summary>
sealed class ImageWeight
{
    readonly long bytes;

    public ImageWeight(SKImage image)
    {
        bytes = image.Info.BytesSize64;
        GC.AddMemoryPressure(bytes);
    }

    ~ImageWeight() => GC.RemoveMemoryPressure(bytes);
}
