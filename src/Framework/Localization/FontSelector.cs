/*
 * Turns a FontStyle into a complete TextStyle in two steps: the language picks a pallet, which
 * supplies the family and two weights, and the style picks weight, size, colour and outline.
 * DynamicFont starts from this result and lays its own overrides on top. Nothing is cached, so a
 * text has to ask again after a change of language, as DynamicFont does in OnLanguageChanged.
 */
namespace Brindlefog.Framework;

/// <summary>Defines each <see cref="FontStyle"/> for the current language.</summary>
public static class FontSelector
{
    static readonly FontPallet fallbackPallet = new("Open Sans", BasicWeight: 600, EmphasizedWeight: 800);

    /// <summary>
    /// Searched from the top, and the first entry that lists the language wins. Languages without
    /// an entry get the fallback pallet.
    /// </summary>
    static readonly (SystemLanguage[] Languages, FontPallet Pallet)[] languagePallets =
    [
        // Lighter, because characters with many strokes are hard to read in heavy weights.
        (
            [SystemLanguage.Chinese, SystemLanguage.ChineseSimplified, SystemLanguage.ChineseTraditional, SystemLanguage.Japanese, SystemLanguage.Korean],
            new("Open Sans", BasicWeight: 500, EmphasizedWeight: 700)
        ),
    ];

    /// <summary>
    /// While there is no Localizer instance, the language code that is looked up is null.
    /// </summary>
    public static FontPallet CurrentSelectedFontPallet =>
        GetPallet(LanguageHelper.GetSystemLanguageByCode(Localizer.Instance?.CurrentLanguageCode));

    public static FontPallet GetPallet(SystemLanguage language)
    {
        foreach (var entry in languagePallets)
            if (entry.Languages.Contains(language))
                return entry.Pallet;

        return fallbackPallet;
    }

    public static TextStyle GetStyleSetting(FontStyle style) => GetStyleSetting(style, CurrentSelectedFontPallet);

    /// <summary>
    /// Value is built from Button, so a change to Button's size, alignment or wrapping changes
    /// Value too. A new FontStyle needs a case here, or it throws.
    /// </summary>
    public static TextStyle GetStyleSetting(FontStyle style, FontPallet pallet) => style switch
    {
        FontStyle.Title1 => Emphasized(pallet, 56, Palette.Gold),
        FontStyle.Title2 => Emphasized(pallet, 48, Palette.Text),
        FontStyle.Title3 => Emphasized(pallet, 40, Palette.Gold),
        FontStyle.TitleOrange => Emphasized(pallet, 40, new(0xff, 0x9b, 0x3d)),
        FontStyle.TitleGreen => Emphasized(pallet, 40, new(0x9b, 0xe8, 0x66)),
        FontStyle.TitleTurquoise => Emphasized(pallet, 40, new(0x62, 0xe3, 0xd8)),
        FontStyle.SubTitle => Emphasized(pallet, 36, Palette.SecondaryText),
        FontStyle.Button => Emphasized(pallet, 40, SKColors.White) with
        {
            Horizontal = HorizontalAlignment.Center,
            Vertical = VerticalAlignment.Middle,
            Wrap = false,
        },
        FontStyle.Value => GetStyleSetting(FontStyle.Button, pallet) with { Color = Palette.Text, Outline = TextOutline.None },
        FontStyle.Digits => Emphasized(pallet, 34, SKColors.White),
        FontStyle.Description => Basic(pallet, 32, Palette.Text),
        FontStyle.DescriptionBig => Basic(pallet, 38, Palette.Text),
        FontStyle.DescriptionLight => Basic(pallet, 30, Palette.SecondaryText),
        FontStyle.DescriptionDarkBlue => Emphasized(pallet, 32, Palette.Ink) with { Outline = TextOutline.None },
        _ => throw new ArgumentOutOfRangeException(nameof(style), style, null),
    };

    /// <summary>Relative to the size, small letters get a thicker outline. Otherwise it would be invisible.</summary>
    internal static TextOutline CreateOutline(float size) => new(Palette.Ink, MathF.Round(3.5f + size / 9));

    static TextStyle Basic(FontPallet pallet, float size, SKColor color) =>
        new() { Family = pallet.Family, Weight = pallet.BasicWeight, Size = size, Color = color };

    /// <summary>
    /// The outline follows the size: 56 gives 3.5 + 6.2, rounded to 10, and 34 gives 7. A half goes
    /// to the even number, so 36 gives 7.5 and then 8.
    /// </summary>
    static TextStyle Emphasized(FontPallet pallet, float size, SKColor color) => new()
    {
        Family = pallet.Family,
        Weight = pallet.EmphasizedWeight,
        Size = size,
        Color = color,
        Outline = CreateOutline(size),
    };
}
