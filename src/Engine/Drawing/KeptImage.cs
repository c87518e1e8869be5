namespace Engine;

/// <summary>A picture at one of the sizes that it is shown at.</summary>
sealed class KeptImage(KeptImages owner, SKImage image)
{
    public KeptImages Owner => owner;

    public SKImage Image => image;

    public long Bytes { get; } = image.Info.BytesSize64;

    /// <summary>By the clock of <see cref="ImageMemory"/>.</summary>
    public long LastUse { get; set; }

    /// <summary>The last <see cref="PaintedFrame"/> that showed it.</summary>
    public long LastFrame { get; set; }
}
