namespace Brindlefog.Utilities;

public static class ImageExtensions
{
    extension(Image image)
    {
        /// <summary>Sets the width and keeps the aspect ratio.</summary>
        public void ScaleRelativeToWidth(int width) => image.Size = GetNaturalSize(image) * (width / GetNaturalSize(image).X);

        public void ScaleRelativeToHeight(int height) => image.Size = GetNaturalSize(image) * (height / GetNaturalSize(image).Y);

        /// <summary>Sets the longer side and keeps the aspect ratio.</summary>
        public void ScaleNative(int maxSize)
        {
            var naturalSize = GetNaturalSize(image);
            if (naturalSize.Y > naturalSize.X)
                image.ScaleRelativeToHeight(maxSize);
            else
                image.ScaleRelativeToWidth(maxSize);
        }

        /// <summary>Shows an icon, or nothing if its drawing has no such part.</summary>
        /// <param name="icon">Without an icon name nothing changes.</param>
        /// <param name="callback">Receives the picture that is shown now.</param>
        public void LoadSprite(IHasIcon? icon, Action<Picture?>? callback = null)
        {
            if (icon is not { IconName.Length: > 0 })
                return;
            image.Picture = Pictures.Get($"{icon.SpriteSheetName}#{icon.IconName}") is { IsMissing: false } picture ? picture : null;
            callback?.Invoke(image.Picture);
        }
    }

    static Vector2 GetNaturalSize(Image image) => image.Picture!.Size;
}
