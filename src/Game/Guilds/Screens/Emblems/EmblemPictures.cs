namespace Brindlefog;

/// <summary>Draws guild emblems. Recent ones are cached, because lists and the map show the same ones again and again.</summary>
public static class EmblemPictures
{
    const float PictureSize = 256;

    /// <summary>Size of the icon relative to the emblem.</summary>
    const float IconScale = .6f;

    static readonly SKColor plainColor = new(0xff6f7aa3), plainFrameColor = new(0xffc9d2ec);

    /// <summary>Includes the settings in the key, because a new configuration can change the colours. Emblems are mutable, so the key has a copy.</summary>
    static readonly BoundedCache<(GuildEmblemSettings Settings, GuildEmblem Emblem), Picture> cache = new(600);
    static readonly Lazy<Picture> plain = new(() => Picture.Compose(new(PictureSize), static canvas =>
    {
        Paint(canvas, "forms/shield", plainColor);
        Paint(canvas, "forms/shield_border", plainFrameColor);
    }));

    /// <summary>Returns a plain shield if there is no emblem, or if this game doesn't know one of its parts.</summary>
    public static Picture GetPicture(this GuildEmblemSettings settings, GuildEmblem? emblem) =>
        settings.IsValidEmblem(emblem) ? cache.Get((settings, emblem!.Clone()), static key => Compose(key.Settings, key.Emblem)) : plain.Value;

    /// <summary>The emblem's base colour, for everything that matches it.</summary>
    public static SKColor ColorOf(this GuildEmblemSettings settings, GuildEmblem? emblem) =>
        settings.IsValidEmblem(emblem) ? SKColor.Parse(settings.GetColorPalette(emblem!.BaseColorId)!.MainColor) : plainColor;

    static Picture Compose(GuildEmblemSettings settings, GuildEmblem emblem)
    {
        var form = "forms/" + settings.GetForm(emblem.FormId)!.Picture;
        var pattern = "patterns/" + settings.GetPattern(emblem.PatternId)!.Picture;
        var icon = "icons/" + settings.GetIcon(emblem.IconId)!.Picture;
        var baseColor = SKColor.Parse(settings.GetColorPalette(emblem.BaseColorId)!.MainColor);
        var patternColor = SKColor.Parse(settings.GetColorPalette(emblem.PatternColorId)!.SecondaryColor);
        var frameColor = SKColor.Parse(settings.GetColorPalette(emblem.FrameColorId)!.HighlightColor);
        return Picture.Compose(new(PictureSize), canvas =>
        {
            Paint(canvas, form, baseColor);
            using (Pictures.Get($"emblem/{form}_mask").Mask(canvas, SKRect.Create(PictureSize, PictureSize)))
                Paint(canvas, pattern, patternColor);
            Paint(canvas, form + "_border", frameColor);
            Paint(canvas, icon, SKColors.White, IconScale);
        });
    }

    static void Paint(SKCanvas canvas, string part, SKColor color, float scale = 1)
    {
        var margin = PictureSize * (1 - scale) / 2;
        Pictures.Get("emblem/" + part).Paint(canvas, SKRect.Create(margin, margin, PictureSize * scale, PictureSize * scale), color);
    }
}
