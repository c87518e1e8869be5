namespace Brindlefog.Framework;

/// <summary>One tab of a <see cref="TabHostUI"/>.</summary>
public sealed class TabUI : TabButton, IDynamicScrollListEntry<TabUI.ViewData>
{
    /// <summary>What a tab shows; to change it, hand the bar new ones.</summary>
    /// <param name="Text">Translated already; may be empty where there is an icon.</param>
    /// <param name="IsActive">Whether it is the open one.</param>
    /// <param name="ClickAction">What a click does.</param>
    /// <param name="Icon">The name of an icon.</param>
    /// <param name="HasAlert">Whether there is something new behind it.</param>
    public sealed record ViewData(string? Text, bool IsActive, Action? ClickAction, string? Icon = null, bool HasAlert = false);

    public void Setup(ViewData data)
    {
        Text = data.Text ?? "";
        Icon = data.Icon;
        IsOpen = data.IsActive;
        HasAlert = data.HasAlert;
        Clicked = data.ClickAction;
    }
}
