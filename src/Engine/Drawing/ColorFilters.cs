namespace Engine;

/// <summary>Cached colour filters for pictures and layers. Null means that the colours stay as they are.</summary>
public static class ColorFilters
{
    enum Kind
    {
        Tint,
        Silhouette,
        Fill,
        Stone,
    }

    static readonly BoundedCache<(Kind, uint, byte), SKColorFilter?> cache = new(1000);

    /// <summary>Multiplies with a colour. Its alpha is ignored.</summary>
    public static SKColorFilter? Tint(SKColor color) =>
        color.WithAlpha(255) == SKColors.White ? null : Get(Kind.Tint, color.WithAlpha(255), amount: 1);

    /// <summary>Fills the shape with one colour.</summary>
    public static SKColorFilter? Silhouette(SKColor color) => Get(Kind.Silhouette, color, amount: 1);

    /// <summary>Blends towards a colour, from 0 (unchanged) to 1 (only that colour).</summary>
    public static SKColorFilter? Fill(SKColor color, float amount) => Get(Kind.Fill, color, amount);

    /// <summary>Turns to stone: 0 changes nothing, 1 is all stone.</summary>
    public static SKColorFilter? Stone(float amount) => Get(Kind.Stone, default, amount);

    static SKColorFilter? Get(Kind kind, SKColor color, float amount)
    {
        var step = (byte)MathF.Round(Math.Clamp(amount, 0, 1) * 100);
        return step == 0 ? null : cache.Get((kind, (uint)color, step), static key => Create(key.Item1, key.Item2, key.Item3 / 100f));
    }

    static SKColorFilter? Create(Kind kind, SKColor color, float amount)
    {
        switch (kind)
        {
            case Kind.Tint:
                return SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
            case Kind.Silhouette:
                return SKColorFilter.CreateBlendMode(color, SKBlendMode.SrcIn);
            case Kind.Fill:
                var keep = 1 - amount;
                var added = amount / 255;
                return SKColorFilter.CreateColorMatrix(
                [
                    keep, 0, 0, 0, color.Red * added,
                    0, keep, 0, 0, color.Green * added,
                    0, 0, keep, 0, color.Blue * added,
                    0, 0, 0, 1, 0,
                ]);
            default:
                return Desaturate(amount, contrast: 0.85f, red: 0.1f, green: 0.1f, blue: 0.13f);
        }
    }

    /// <summary>Blends the colours with their brightness, which is scaled by the contrast and shifted by the given colour.</summary>
    static SKColorFilter Desaturate(float amount, float contrast, float red, float green, float blue)
    {
        var keep = 1 - amount;
        var (r, g, b) = (0.299f * amount * contrast, 0.587f * amount * contrast, 0.114f * amount * contrast);
        return SKColorFilter.CreateColorMatrix(
        [
            keep + r, g, b, 0, red * amount,
            r, keep + g, b, 0, green * amount,
            r, g, keep + b, 0, blue * amount,
            0, 0, 0, 1, 0,
        ]);
    }
}
