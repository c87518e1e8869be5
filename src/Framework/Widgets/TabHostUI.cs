namespace Brindlefog.Framework;

/// <summary>A bar of tabs that follows a list: a tab comes and goes with its record.</summary>
public sealed class TabHostUI : Row
{
    readonly BetterListView<TabUI, TabUI.ViewData> tabs = new(() => new());

    public TabHostUI() : base(gap: 12) => Add(tabs);

    public void Setup(ViewData data) => tabs.Setup(data.Tabs);

    public sealed record ViewData(IReadOnlyObservableList<TabUI.ViewData> Tabs);
}
