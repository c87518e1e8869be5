namespace Engine;

/// <summary>A cached image of a picture, at one size or in one rotated position.</summary>
sealed class CachedImage(ImageCache owner, SKImage image)
{
    public ImageCache Owner => owner;

    public SKImage Image => image;

    public long Bytes { get; } = image.Info.BytesSize64;

    /// <summary>Null when it is upright.</summary>
    public ImageTransform? Transform { get; init; }

    /// <summary>A timestamp of <see cref="ImageCacheBudget.Now"/>.</summary>
    public long LastUse { get; set; }

    /// <summary>The <see cref="CurrentFrame.Number"/> of the last frame that showed it.</summary>
    public long LastFrame { get; set; }
}
