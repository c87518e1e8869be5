namespace Engine;

/// <summary>How a picture lies askew in the window, but for the whole pixels up to its corner: what is moved by those looks the same.</summary>
/// <param name="Box">The place of the picture, as its node has it.</param>
/// <param name="ToImage">From there to the pixels of an image that it just fits into.</param>
readonly record struct Hanging(SKRect Box, SKMatrix ToImage)
{
    /// <summary>For the soft edge.</summary>
    const int Margin = 1;

    /// <param name="corner">The upper left corner of the image in the window.</param>
    public static Hanging In(SKMatrix window, SKRect box, out SKPoint corner)
    {
        var area = window.MapRect(box);
        corner = new(MathF.Floor(area.Left) - Margin, MathF.Floor(area.Top) - Margin);
        return new(box, window with { TransX = window.TransX - corner.X, TransY = window.TransY - corner.Y });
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
