namespace Brindlefog.Framework;

/// <summary>
/// The colours of the interface. Buttons, rarities and factions have classes of their own, because they have several shades each.
/// </summary>
public static class Palette
{
    /// <summary>All outlines.</summary>
    public static readonly SKColor Ink = Color(0x1d1430);

    /// <summary>The darkest colour: the background of bars and fields, shadows, and the screen behind a popup.</summary>
    public static readonly SKColor Night = Color(0x191129);

    /// <summary>Rows and plates on a panel.</summary>
    public static readonly SKColor Ground = Color(0x2a1f47);

    public static readonly SKColor PanelEdge = Color(0x5a458c);
    public static readonly SKColor PanelTop = Color(0x493780);
    public static readonly SKColor PanelBottom = Color(0x35275a);

    /// <summary>Highlights on violet edges.</summary>
    public static readonly SKColor Rim = Color(0x8a74c4);

    public static readonly SKColor RibbonTop = Color(0x8a69d6);
    public static readonly SKColor RibbonBottom = Color(0x5f43a6);
    public static readonly SKColor RibbonLight = Color(0xb79bf0);
    public static readonly SKColor RibbonTail = Color(0x5a3f9c);
    public static readonly SKColor RibbonFold = Color(0x2f2152);

    public static readonly SKColor Text = Color(0xfff7e6);
    public static readonly SKColor SecondaryText = Color(0xcfc3f2);
    public static readonly SKColor DisabledText = Color(0xb9add9);

    /// <summary>Titles, currencies and selections.</summary>
    public static readonly SKColor Gold = Color(0xffc83d);

    /// <summary>Gains, finished tasks, and what is free.</summary>
    public static readonly SKColor Success = Color(0x86de4f);

    /// <summary>A value as it will be after an upgrade.</summary>
    public static readonly SKColor NextValue = Color(0xffe56a);

    /// <summary>Prices that the player can't pay, losses, refusals, and times that are nearly over.</summary>
    public static readonly SKColor Warning = Color(0xff9c94);

    internal static SKColor Color(uint rgb) => new(0xff000000 | rgb);
}
