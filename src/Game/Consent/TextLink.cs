namespace Brindlefog;

/// <summary>A text that opens a page in the browser.</summary>
sealed class TextLink : Button
{
    static readonly SKColor blue = new(0xFF8FC7FF);

    readonly ExtendableText label;

    /// <param name="address">Localization key of the address, because each language has its own page.</param>
    public TextLink(string key, string address)
    {
        Children = [label = new ExtendableText(FontStyle.DescriptionLight, key) { Color = blue, Children = [new UnderlineSupport()] }, new LocalizedLink(address)];
    }

    public static TextLink ToPrivacyPage() => new(LC.CONSENT_INFO, LC.POPUP_SETTINGS_DATA_PRIVACY_LINK);

    protected override void OnStateChanged() => label.Color = IsHovered || IsFocused ? SKColors.White : blue;
}
