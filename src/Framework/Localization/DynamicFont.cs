namespace Brindlefog.Framework;

/// <summary>
/// A text in one of the game's styles, in the font of the chosen language. What is set here holds over the style.
/// <code>
/// new DynamicFont(FontStyle.Title1, LC.COUPON_TITLE) { Horizontal = HorizontalAlignment.Center }
/// </code>
/// </summary>
public class DynamicFont(FontStyle fontStyle, string key = "") : LocalizedText(key, FontSelector.GetStyleSetting(fontStyle))
{
    public FontStyle FontStyle { get; set => Set(ref field, value); } = fontStyle;

    public float? FontSize { get; set => Set(ref field, value); }

    /// <summary>The text shrinks down to this size until it fits its box.</summary>
    public float? SmallestSize { get; set => Set(ref field, value); }

    public HorizontalAlignment? Horizontal { get; set => Set(ref field, value); }

    public VerticalAlignment? Vertical { get; set => Set(ref field, value); }

    public bool? Wrap { get; set => Set(ref field, value); }

    /// <summary>Ends a text that is too long with three dots.</summary>
    public bool? Ellipsis { get; set => Set(ref field, value); }

    /// <summary>To be switched off for everything that another player wrote.</summary>
    public bool? Markup { get; set => Set(ref field, value); }

    protected override void OnLanguageChanged()
    {
        Dress();
        base.OnLanguageChanged();
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Dress();
    }

    void Dress()
    {
        var style = FontSelector.GetStyleSetting(FontStyle);
        Style = style with
        {
            Size = FontSize ?? style.Size,
            SmallestSize = SmallestSize ?? style.SmallestSize,
            Horizontal = Horizontal ?? style.Horizontal,
            Vertical = Vertical ?? style.Vertical,
            Wrap = Wrap ?? style.Wrap,
            Ellipsis = Ellipsis ?? style.Ellipsis,
            Markup = Markup ?? style.Markup,
        };
    }
}
