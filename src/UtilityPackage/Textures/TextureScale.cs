/*
 * Fills a new bitmap pixel by pixel, asking a delegate for the colour at the matching position in
 * the source. Both public methods share this loop and differ in the delegate alone: one reads a
 * single pixel, the other blends four neighbours. The source is only read, and the caller owns the
 * result.
 */
namespace Brindlefog.Utilities;

/// <summary>Copies a bitmap to another size. Each pixel of the copy takes the source's colour at its upper left corner, not at its middle.</summary>
public static class TextureScale
{
    /// <summary>
    /// Sample takes whole numbers as pixel centres, while Scale passes corners, hence the half
    /// pixel. At double width, target column 1 becomes .5, then 0, which is exactly source column
    /// 0.
    /// </summary>
    public static SKBitmap ScaleBilinear(SKBitmap source, int targetWidth, int targetHeight) =>
        Scale(source, targetWidth, targetHeight, (x, y) => Sample(source, x - .5f, y - .5f));

    /// <summary>Keeps edges hard.</summary>
    public static SKBitmap ScalePoint(SKBitmap source, int targetWidth, int targetHeight) =>
        Scale(source, targetWidth, targetHeight, (x, y) => source.GetPixel((int)x, (int)y));

    static SKBitmap Scale(SKBitmap source, int width, int height, Func<float, float, SKColor> getColor)
    {
        var target = new SKBitmap(source.Info.WithSize(width, height));
        var (stepX, stepY) = ((float)source.Width / width, (float)source.Height / height);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                target.SetPixel(x, y, getColor(stepX * x, stepY * y));
        return target;
    }

    static SKColor Sample(SKBitmap source, float x, float y)
    {
        var (left, top) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        return ColorAt(left, top).Lerp(ColorAt(left + 1, top), x - left).Lerp(ColorAt(left, top + 1).Lerp(ColorAt(left + 1, top + 1), x - left), y - top);

        // Positions reach -.5 at the upper left, so neighbours outside the bitmap repeat its edge.
        SKColor ColorAt(int column, int row) => source.GetPixel(Math.Clamp(column, 0, source.Width - 1), Math.Clamp(row, 0, source.Height - 1));
    }
}
