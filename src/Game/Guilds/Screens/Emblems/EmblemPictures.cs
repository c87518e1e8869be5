namespace Brindlefog;

/// <summary>Draws guild emblems. Recent ones are cached, because lists and the map show the same ones again and again.</summary>
public static class EmblemPictures
{
    const float Side = 256;

    /// <summary>Size of the icon relative to the emblem.</summary>
    const float IconShare = .6f;

    static readonly SKColor plainGround = new(0xff6f7aa3), plainFrame = new(0xffc9d2ec);

    static readonly BoundedCache<GuildEmblem, Picture> recent = new(600);
    static readonly Lazy<Picture> plain = new(() => Picture.Compose(new(Side), static canvas =>
    {
        Paint(canvas, "forms/shield", plainGround);
        Paint(canvas, "forms/shield_border", plainFrame);
    }));

    /// <summary>Returns a plain shield if there is no emblem, or if this game doesn't know one of its parts.</summary>
    public static Picture GetPicture(this GuildEmblemSettings settings, GuildEmblem? emblem) =>
        settings.IsValidEmblem(emblem) ? recent.Get(emblem!.Clone(), wanted => Compose(settings, wanted)) : plain.Value;

    /// <summary>The emblem's base colour, for everything that matches it.</summary>
    public static SKColor ColorOf(this GuildEmblemSettings settings, GuildEmblem? emblem) =>
        settings.IsValidEmblem(emblem) ? SKColor.Parse(settings.GetColorPalette(emblem!.BaseColorId)!.MainColor) : plainGround;

    static Picture Compose(GuildEmblemSettings settings, GuildEmblem emblem)
    {
        var form = "forms/" + settings.GetForm(emblem.FormId)!.Picture;
        var pattern = "patterns/" + settings.GetPattern(emblem.PatternId)!.Picture;
        var icon = "icons/" + settings.GetIcon(emblem.IconId)!.Picture;
        var ground = SKColor.Parse(settings.GetColorPalette(emblem.BaseColorId)!.MainColor);
        var second = SKColor.Parse(settings.GetColorPalette(emblem.PatternColorId)!.SecondaryColor);
        var frame = SKColor.Parse(settings.GetColorPalette(emblem.FrameColorId)!.HighlightColor);
        return Picture.Compose(new(Side), canvas =>
        {
            Paint(canvas, form, ground);
            using (Pictures.Get($"emblem/{form}_mask").Mask(canvas, SKRect.Create(Side, Side)))
                Paint(canvas, pattern, second);
            Paint(canvas, form + "_border", frame);
            Paint(canvas, icon, SKColors.White, IconShare);
        });
    }

    static void Paint(SKCanvas canvas, string part, SKColor color, float share = 1)
    {
        var edge = Side * (1 - share) / 2;
        Pictures.Get("emblem/" + part).Paint(canvas, SKRect.Create(edge, edge, Side * share, Side * share), color);
    }
}
