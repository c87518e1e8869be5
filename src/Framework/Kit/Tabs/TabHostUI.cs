namespace Brindlefog.Framework;

/// <summary>
/// A panel with tabs on its upper edge. It either switches between its own pages, or shows a list of tabs whose click actions fill the
/// <see cref="Panel"/>: see <see cref="Setup"/>.
/// <code>
/// new TabHostUI((new(LC.ARCHIVE_TAB_OVERVIEW), overview), (new(LC.ARCHIVE_TAB_COLLECTIONS), collections))
/// </code>
/// </summary>
public sealed class TabHostUI : Stack
{
    readonly TabBar bar = new() { PinnedTo = Anchors.TopEdge, Height = TabUI.BarHeight };
    readonly BetterListView<TabUI, TabUI.ViewData> listView = new(() => new());
    readonly (TabUI Tab, Node Page)[] pages;

    /// <param name="pages">The tabs from left to right, each with its page. The first one is open.</param>
    public TabHostUI(params (TabUI Tab, Node Page)[] pages) : base(new(0, TabUI.BarHeight - TabUI.Overlap, 0, 0))
    {
        this.pages = pages;
        for (var i = 0; i < pages.Length; i++)
        {
            var index = i;
            pages[i].Tab.Clicked = () => Open(index);
            bar.Add(pages[i].Tab);
            Panel.Add(pages[i].Page);
        }
        bar.Add(listView);
        Children = [Panel, bar];
        if (pages.Length > 0)
            Open(0);
    }

    /// <summary>Called with the index of the page that opens.</summary>
    public Action<int>? Opened { get; set; }

    /// <summary>Space before the first tab.</summary>
    public float SpaceBeforeTabs { get => bar.Padding.Left; set => bar.Padding = bar.Padding with { Left = value }; }

    /// <summary>Space after the last tab.</summary>
    public float SpaceAfterTabs { get => bar.Padding.Right; set => bar.Padding = bar.Padding with { Right = value }; }

    public Panel Panel { get; } = new();

    public void Open(int index)
    {
        for (var i = 0; i < pages.Length; i++)
            pages[i].Page.Active = pages[i].Tab.IsOpen = i == index;
        Opened?.Invoke(index);
    }

    public void Setup(ViewData data) => listView.Setup(data.Tabs);

    public sealed record ViewData(IReadOnlyObservableList<TabUI.ViewData> Tabs);
}
