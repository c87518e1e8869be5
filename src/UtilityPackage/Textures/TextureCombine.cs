namespace Brindlefog.Utilities;

public static class TextureCombine
{
    /// <summary>Lays one bitmap onto another. It must fit.</summary>
    /// <param name="textureBackground">Is changed.</param>
    /// <param name="textureOverlay">Stays as it is.</param>
    /// <param name="textureOverlayOffset">Where its first pixel comes to lie.</param>
    /// <param name="mergeAlphaPixel">Whether the background shines through; without it what is transparent makes a hole.</param>
    /// <param name="applyChanges">Whether pictures that are made of the background follow at once.</param>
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
                    color = color.Towards(textureBackground.GetPixel(left + x, top + y), 1 - color.Alpha / 255f);
                textureBackground.SetPixel(left + x, top + y, color);
            }
        }
        if (applyChanges)
            textureBackground.NotifyPixelsChanged();
        return textureBackground;
    }
}
