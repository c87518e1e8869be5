namespace Brindlefog;

public sealed class TextureCache(DataFolder folder, TimeProvider? clock = null) : AbstractCache<SKBitmap>(folder, clock)
{
    const int Quality = 75;

    public override string PathToCache => $"Cache/Textures/{CacheName}/";

    /// <summary>Stores a JPEG if the address ends with "jpg" and the picture has 8 bits per colour channel, otherwise a PNG.</summary>
    public override void AddToCache(string url, SKBitmap instance, DateTimeOffset? expireDate = null)
    {
        var isJpeg = url.Length >= 5 && url.EndsWith("jpg", StringComparison.Ordinal)
            && instance.ColorType is SKColorType.Rgba8888 or SKColorType.Bgra8888 or SKColorType.Rgb888x;
        using var encoded = instance.Encode(isJpeg ? SKEncodedImageFormat.Jpeg : SKEncodedImageFormat.Png, Quality);
        AddToCache(url, encoded.ToArray(), expireDate);
    }

    protected override SKBitmap? ObjectFromBytes(byte[] bytes) => SKBitmap.Decode(bytes);
}
