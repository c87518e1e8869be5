/*
 * Maps a rarity to a shared set of four opaque shades, created once from RGB numbers.
 */
namespace Brindlefog.Framework;

/// <summary>The colours of a rarity: the metal of a card's frame, and its name.</summary>
public sealed record RarityColor(SKColor Light, SKColor Base, SKColor Dark, SKColor Text)
{
    static readonly RarityColor common = Of(0xeef2f8, 0xb9c2d0, 0x6c778c, 0xdbe2ec);
    static readonly RarityColor rare = Of(0xb5dbff, 0x4aa8ff, 0x1f62ad, 0xa6d5ff);
    static readonly RarityColor epic = Of(0xdca6ff, 0xb65cff, 0x6d2ab0, 0xdba8ff);
    static readonly RarityColor ultraRare = Of(0xffe79a, 0xffb02e, 0xc26a0a, 0xffe79a);

    /// <summary>
    /// The default case serves the common rarity and also undefined values, so a new rarity looks
    /// common until it gets a case here.
    /// </summary>
    public static RarityColor Get(Rarity rarity) => rarity switch
    {
        Rarity.Rare => rare,
        Rarity.UltraRare => ultraRare,
        Rarity.Epic => epic,
        _ => common,
    };

    /// <summary>
    /// The order is light, middle, dark, text; swapped numbers would still compile.
    /// </summary>
    static RarityColor Of(uint light, uint middle, uint dark, uint text) =>
        new(Palette.Color(light), Palette.Color(middle), Palette.Color(dark), Palette.Color(text));
}
