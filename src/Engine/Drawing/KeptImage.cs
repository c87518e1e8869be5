namespace Engine;

/// <summary>A picture at one of the sizes, or in one of the places askew, that it is shown at.</summary>
sealed class KeptImage(ImageShelf owner, SKImage image)
{
    public ImageShelf Owner => owner;

    public SKImage Image => image;

    public long Bytes { get; } = image.Info.BytesSize64;

    /// <summary>How it hangs; none when it is upright.</summary>
    public Hanging? Hanging { get; init; }

    /// <summary>By the clock of <see cref="ImageMemory"/>.</summary>
    public long LastUse { get; set; }

    /// <summary>The last <see cref="PaintedFrame"/> that showed it.</summary>
    public long LastFrame { get; set; }
}
