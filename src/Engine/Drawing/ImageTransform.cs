namespace Engine;

/// <summary>
/// The rotation, scale and subpixel position of a picture. It is the same for pictures that are whole pixels apart, so that they share an
/// image.
/// </summary>
/// <param name="Box">The rectangle of the picture in the units of its node.</param>
/// <param name="ToImage">From the units of the node to the pixels of an image that is just large enough for the picture.</param>
readonly record struct ImageTransform(SKRect Box, SKMatrix ToImage)
{
    /// <summary>Pixels for the antialiased edge.</summary>
    const int Margin = 1;

    /// <param name="toWindow">From the units of the node to the pixels of the window.</param>
    /// <param name="corner">The upper left corner of the image in the window.</param>
    public static ImageTransform Create(SKMatrix toWindow, SKRect box, out SKPoint corner)
    {
        var area = toWindow.MapRect(box);
        corner = new(MathF.Floor(area.Left) - Margin, MathF.Floor(area.Top) - Margin);
        return new(box, toWindow with { TransX = toWindow.TransX - corner.X, TransY = toWindow.TransY - corner.Y });
    }

    public SKSizeI Size
    {
        get
        {
            var area = ToImage.MapRect(Box);
            return new((int)MathF.Ceiling(area.Right) + Margin, (int)MathF.Ceiling(area.Bottom) + Margin);
        }
    }
}
