/*
 * Checks that a TabHostUI follows its observable list of tabs, and that a click on a tab may call
 * Setup again with a new list while the click is still being handled. FormatTabs turns the visible
 * tabs into a text to compare.
 */
namespace Brindlefog.Tests;

public sealed class TabHostTests
{
    [Fact]
    public void Tabs_mirror_their_observable_list_and_a_click_on_a_tab_can_replace_it()
    {
        using var stage = new TestStage();
        var host = stage.Show(new TabHostUI());
        var tabs = new ObservableList<TabUI.ViewData>();
        Open(0);
        Assert.Equal("[Members] Requests", FormatTabs());
        stage.Click(host.FindDescendants<TabUI>().Last());
        Assert.Equal("Members [Requests]", FormatTabs());

        // Changes the list that the click has created, since Open assigns each new list to the
        // same variable.
        tabs.Insert(0, new("", IsActive: false, ClickAction: null, Icon: "crown", HasAlert: true));
        Assert.Equal("crown! Members [Requests]", FormatTabs());
        tabs.RemoveAt(1);
        Assert.Equal("crown! [Requests]", FormatTabs());

        void Open(int index) => host.Setup(new(tabs = new(
            new[] { "Members", "Requests" }.Select((text, i) => new TabUI.ViewData(text, i == index, () => Open(i))))));

        // Brackets mark the open tab, an exclamation mark an alert, and an icon replaces the text
        // of a closed tab.
        string FormatTabs() => string.Join(' ', host.FindDescendants<TabUI>().Select(tab =>
            (tab.IsOpen ? $"[{tab.Text}]" : tab.Icon ?? tab.Text) + (tab.HasAlert ? "!" : "")));
    }
}
