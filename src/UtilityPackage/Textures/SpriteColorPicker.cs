/*
 * Reads one pixel by painting the picture onto a bitmap of a single pixel, shifted so that the
 * wanted point lands there.
 */
namespace Brindlefog.Utilities;

public static class SpriteColorPicker
{
    /// <param name="position">Measured from the middle of the picture, y upwards.</param>
    public static SKColor PickSpriteColor(Picture sprite, Vector2 position)
    {
        using var pixel = new SKBitmap(1, 1);
        using var canvas = new SKCanvas(pixel);
        // In a picture of 100 by 60, position (10, 20) becomes (60, 10) from the upper left
        // corner.
        var pixelPosition = sprite.Size / 2 + position with { Y = -position.Y };
        canvas.Translate(-MathF.Floor(pixelPosition.X), -MathF.Floor(pixelPosition.Y));
        sprite.Paint(canvas, SKRect.Create(sprite.Size.X, sprite.Size.Y));
        return pixel.GetPixel(0, 0);
    }
}
