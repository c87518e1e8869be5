/*
 * Joins a panel and the row of tabs above it, and on each update shares the row's spare width
 * among the active tabs as air beside their texts.
 */
using System.Numerics;

namespace Brindlefog.Framework;

/// <summary>A panel with a row of tabs on its upper edge.</summary>
public class TabPanel : Node
{
    /// <summary>How far the tabs stand above the panel.</summary>
    public const float TabHeight = 100 - TabButton.Overlap;

    public TabPanel(Node content)
    {
        Children =
        [
            (Panel = new Panel { Children = [content] }),
            (Tabs = new Row(12) { Anchors = Anchors.WholeTop, Pivot = new(.5f, 1), Padding = new(28, 0) }),
        ];
        Panel.Fill(top: TabHeight);
    }

    public Panel Panel { get; }

    /// <summary>Where the <see cref="TabButton"/>s go.</summary>
    public Row Tabs { get; }

    protected override void OnUpdate()
    {
        // One gap is added because the loop subtracts a gap per tab, though n tabs have only n - 1
        // between them.
        var room = Tabs.Size.X - Tabs.Padding.Left - Tabs.Padding.Right + Tabs.Gap;
        var count = 0;
        foreach (var node in Tabs.Children)
        {
            if (node is not TabButton { Active: true } tab)
                continue;
            // Air is taken out of the measured width, so the result doesn't depend on the air set
            // last time. With 956 of room, three tabs of 250 leave 170, about 57 each.
            room -= tab.Measure().X - tab.Air + Tabs.Gap;
            count++;
        }
        foreach (var node in Tabs.Children)
            if (node is TabButton tab)
                tab.Air = Math.Clamp(room / count, 0, TabButton.LargestAir);
    }

    protected override Vector2 MeasureContent(float width)
    {
        // Measured without the padding, which is added back below. The tabs' own width doesn't
        // count.
        var content = Panel.Children[0].Measure(width - 2 * Measures.PanelPadding);
        return content + new Vector2(2 * Measures.PanelPadding, 2 * Measures.PanelPadding + TabHeight);
    }
}
