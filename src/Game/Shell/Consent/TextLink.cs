namespace Brindlefog;

/// <summary>A line of text that leads to a page in the browser.</summary>
sealed class TextLink : Button
{
    static readonly SKColor blue = new(0xFF8FC7FF);

    readonly DynamicFont label;

    /// <param name="key">What it says.</param>
    /// <param name="address">The key under which each language has its page.</param>
    public TextLink(string key, string address)
    {
        Children = [label = new DynamicFont(FontStyle.DescriptionLight, key) { Color = blue }, new LocalizedLink(address)];
    }

    protected override void OnLookChanged() => label?.Color = IsHovered || IsFocused ? SKColors.White : blue;
}
