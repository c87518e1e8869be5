namespace Brindlefog.Framework;

/// <summary>The colours of the interface. What has several shades has a class of its own: buttons, rarities, factions.</summary>
public static class Palette
{
    /// <summary>Every outline.</summary>
    public static readonly SKColor Ink = Color(0x1d1430);

    /// <summary>The deepest dark: the floor of bars and fields, shadows, the dark behind a popup.</summary>
    public static readonly SKColor Night = Color(0x191129);

    /// <summary>Rows and plates on a panel.</summary>
    public static readonly SKColor Ground = Color(0x2a1f47);

    public static readonly SKColor PanelEdge = Color(0x5a458c);
    public static readonly SKColor PanelTop = Color(0x493780);
    public static readonly SKColor PanelBottom = Color(0x35275a);

    /// <summary>Light that falls on violet edges.</summary>
    public static readonly SKColor Rim = Color(0x8a74c4);

    public static readonly SKColor RibbonTop = Color(0x8a69d6);
    public static readonly SKColor RibbonBottom = Color(0x5f43a6);
    public static readonly SKColor RibbonLight = Color(0xb79bf0);
    public static readonly SKColor RibbonTail = Color(0x5a3f9c);
    public static readonly SKColor RibbonFold = Color(0x2f2152);

    public static readonly SKColor Text = Color(0xfff7e6);
    public static readonly SKColor SecondaryText = Color(0xcfc3f2);
    public static readonly SKColor DisabledText = Color(0xb9add9);

    /// <summary>Titles, currencies, what is chosen.</summary>
    public static readonly SKColor Gold = Color(0xffc83d);

    /// <summary>A value that grows.</summary>
    public static readonly SKColor Gain = Color(0x86de4f);

    /// <summary>What a value will be after an upgrade.</summary>
    public static readonly SKColor Next = Color(0xffe56a);

    /// <summary>A price that nobody here can pay.</summary>
    public static readonly SKColor TooDear = Color(0xff9c94);

    internal static SKColor Color(uint rgb) => new(0xff000000 | rgb);
}
