namespace Brindlefog;

/// <summary>Opens a page about the game in the browser.</summary>
sealed class LinkButton : TextButton
{
    public const float FontSize = 32;

    public static readonly Vector2 DefaultMinSize = new(208, 0);

    /// <param name="addressKey">Localization key of the address, because each language has its own page.</param>
    public LinkButton(string key, string addressKey) : base(ButtonColor.Grey, key)
    {
        TextSize = FontSize;
        MinSize = DefaultMinSize;
        Add(new LocalizedLink(addressKey));
    }
}
