namespace Brindlefog.Utilities;

public static class TextureCombine
{
    /// <summary>Draws one bitmap onto another, which must be large enough.</summary>
    /// <param name="textureBackground">Changed and returned.</param>
    /// <param name="textureOverlayOffset">Position of the overlay's first pixel.</param>
    /// <param name="mergeAlphaPixel">Whether the background shines through transparent pixels. Otherwise they replace it.</param>
    /// <param name="applyChanges">Whether images that were made from the background are updated at once.</param>
    public static SKBitmap Combine(
        SKBitmap textureBackground, SKBitmap textureOverlay, Vector2 textureOverlayOffset, bool mergeAlphaPixel, bool applyChanges = true)
    {
        var (left, top) = ((int)textureOverlayOffset.X, (int)textureOverlayOffset.Y);
        for (var y = 0; y < textureOverlay.Height; y++)
        {
            for (var x = 0; x < textureOverlay.Width; x++)
            {
                var color = textureOverlay.GetPixel(x, y);
                if (mergeAlphaPixel && color.Alpha < 255)
                    color = color.Lerp(textureBackground.GetPixel(left + x, top + y), 1 - color.Alpha / 255f);
                textureBackground.SetPixel(left + x, top + y, color);
            }
        }
        if (applyChanges)
            textureBackground.NotifyPixelsChanged();
        return textureBackground;
    }
}
