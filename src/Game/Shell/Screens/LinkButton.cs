namespace Brindlefog;

/// <summary>Opens a page about the game in the browser.</summary>
sealed class LinkButton : TextButton
{
    public const float FontSize = 32;

    public static readonly Vector2 LeastSize = new(208, 0);

    /// <param name="addressKey">Localization key of the address, because each language has its own page.</param>
    public LinkButton(string key, string addressKey) : base(ButtonColor.Grey, key)
    {
        TextSize = FontSize;
        MinSize = LeastSize;
        Add(new LocalizedLink(addressKey));
    }
}
