namespace Brindlefog.Utilities;

public static class ImageExtensions
{
    extension(Image image)
    {
        /// <summary>So wide, and as high as the picture asks for then.</summary>
        public void ScaleRelativeToWidth(int width) => image.Size = NaturalSize(image) * (width / NaturalSize(image).X);

        public void ScaleRelativeToHeight(int height) => image.Size = NaturalSize(image) * (height / NaturalSize(image).Y);

        /// <summary>Makes the longer side so long.</summary>
        public void ScaleNative(int maxSize)
        {
            var natural = NaturalSize(image);
            if (natural.Y > natural.X)
                image.ScaleRelativeToHeight(maxSize);
            else
                image.ScaleRelativeToWidth(maxSize);
        }

        /// <summary>Shows the icon of something; nothing where the drawing has no such part.</summary>
        /// <param name="icon">Whose icon. One without a name changes nothing.</param>
        /// <param name="callback">Told what is shown now.</param>
        public void LoadSprite(IHasIcon? icon, Action<Picture?>? callback = null)
        {
            if (icon is not { IconName.Length: > 0 })
                return;
            image.Picture = Pictures.Get($"{icon.SpriteSheetName}#{icon.IconName}") is { IsMissing: false } found ? found : null;
            callback?.Invoke(image.Picture);
        }
    }

    static Vector2 NaturalSize(Image image) => image.Picture!.Size;
}
