namespace Brindlefog;

/// <summary>A line of text that leads to a page in the browser.</summary>
sealed class TextLink : Button
{
    static readonly SKColor blue = new(0xFF8FC7FF);

    readonly ExtendableText label;

    /// <param name="key">What it says.</param>
    /// <param name="address">The key under which each language has its page.</param>
    public TextLink(string key, string address)
    {
        Children = [label = new ExtendableText(FontStyle.DescriptionLight, key) { Color = blue, Children = [new UnderlineSupport()] }, new LocalizedLink(address)];
    }

    /// <summary>What is told about the player, and what isn't.</summary>
    public static TextLink ToPrivacyPage() => new(LC.CONSENT_INFO, LC.POPUP_SETTINGS_DATA_PRIVACY_LINK);

    protected override void OnLookChanged() => label?.Color = IsHovered || IsFocused ? SKColors.White : blue;
}
