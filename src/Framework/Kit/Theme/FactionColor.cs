/*
 * Maps a faction to one of a fixed set of colour schemes, built once and shared by all callers, so
 * Get creates nothing.
 */
namespace Brindlefog.Framework;

/// <summary>The colours of a faction: the sky and the hill behind its minions, and its name.</summary>
public sealed record FactionColor(SKColor SkyTop, SKColor SkyBottom, SKColor Hill, SKColor Text)
{
    static readonly FactionColor none = Of(0x2a1f47, 0x5a458c, 0x3d2d66, 0xcfc3f2);
    static readonly FactionColor greenskins = Of(0x1f4d40, 0x5f9f4a, 0x3c7a3b, 0xa6e070);
    static readonly FactionColor demons = Of(0x4a1740, 0xd9603f, 0x7c2a3a, 0xffa48f);
    static readonly FactionColor beasts = Of(0x4b2a3c, 0xdf9a4c, 0x8c5730, 0xffcf8a);
    static readonly FactionColor elementals = Of(0x1c2f66, 0x55b8e0, 0x2d6c9e, 0x9be2ff);
    static readonly FactionColor undead = Of(0x2c2356, 0x8a74c4, 0x54449a, 0xd9c9ff);

    /// <summary>
    /// A faction without a case of its own, including an undefined enum value, gets the neutral
    /// violet scheme instead of an exception.
    /// </summary>
    public static FactionColor Get(AvatarFaction faction) => faction switch
    {
        AvatarFaction.Greenskins => greenskins,
        AvatarFaction.Demons => demons,
        AvatarFaction.Beasts => beasts,
        AvatarFaction.Elementals => elementals,
        AvatarFaction.Undead => undead,
        _ => none,
    };

    /// <summary>
    /// Takes colours as 0xRRGGBB without alpha; Palette.Color makes them opaque, so 0x2a1f47
    /// becomes 0xff2a1f47. All four parameters are plain numbers, so the compiler won't notice a
    /// swapped order.
    /// </summary>
    static FactionColor Of(uint top, uint bottom, uint hill, uint text) =>
        new(Palette.Color(top), Palette.Color(bottom), Palette.Color(hill), Palette.Color(text));
}
