namespace Brindlefog.Framework;

/// <summary>
/// A text in one of the game's styles, with the font of the current language. Properties that are set here override the style.
/// <code>
/// new DynamicFont(FontStyle.Title1, LC.TAVERN_TITLE) { FontSize = 48, Color = Palette.Text }
/// </code>
/// </summary>
public class DynamicFont(FontStyle fontStyle, string key = "") : LocalizedText(key, FontSelector.GetStyleSetting(fontStyle))
{
    /// <summary>Texts never shrink below this size. They end with dots instead.</summary>
    const float MinFontSize = 20;

    public FontStyle FontStyle { get; set => Set(ref field, value); } = fontStyle;

    public float? FontSize { get; set => Set(ref field, value); }

    /// <summary>Off for names and amounts on a plain background.</summary>
    public bool HasOutline { get; set => Set(ref field, value); } = true;

    /// <summary>
    /// Whether the text stays on one line and shrinks if there is too little space. This is for texts of unknown length, such as names. The
    /// game's own texts must fit at <see cref="Metrics.MinTextSize"/>.
    /// </summary>
    public bool Shrinks { get; set => Set(ref field, value); }

    public HorizontalAlignment? Horizontal { get; set => Set(ref field, value); }

    public VerticalAlignment? Vertical { get; set => Set(ref field, value); }

    public bool? Wrap { get; set => Set(ref field, value); }

    /// <summary>Whether a text that is too long ends with three dots.</summary>
    public bool? Ellipsis { get; set => Set(ref field, value); }

    /// <summary>Switch it off for everything that another player wrote.</summary>
    public bool? Markup { get; set => Set(ref field, value); }

    protected override void OnLanguageChanged()
    {
        UpdateStyle();
        base.OnLanguageChanged();
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        UpdateStyle();
    }

    void UpdateStyle()
    {
        var style = FontSelector.GetStyleSetting(FontStyle);
        var size = FontSize ?? style.Size;
        Style = style with
        {
            Size = size,
            Outline = HasOutline && style.Outline.IsVisible ? FontSelector.CreateOutline(size) : TextOutline.None,
            MinSize = Shrinks ? MathF.Min(size, MinFontSize) : 0,
            Horizontal = Horizontal ?? style.Horizontal,
            Vertical = Vertical ?? style.Vertical,
            Wrap = Wrap ?? (style.Wrap && !Shrinks),
            Ellipsis = Ellipsis ?? Shrinks,
            Markup = Markup ?? style.Markup,
        };
    }
}
