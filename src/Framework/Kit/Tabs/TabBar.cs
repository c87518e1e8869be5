/*
 * Lays out tabs from left to right at their measured widths, and narrows them in two stages when
 * they need more than the bar has.
 */
namespace Brindlefog.Framework;

/// <summary>Places tabs side by side. If there are too many, the space beside their texts shrinks first.</summary>
sealed class TabBar : Layout
{
    public TabBar()
    {
        Gap = 12;
        Padding = new(28, 0);
    }

    protected override Vector2 MeasureChildren(float width)
    {
        // Starts at minus one gap, since the loop adds a gap after the last tab too.
        var size = new Vector2(-Gap, 0);
        foreach (var tab in ArrangedChildren)
            size = new(size.X + tab.Measure(width).X + Gap, TabUI.BarHeight);
        return size;
    }

    protected override void Arrange(Vector2 space)
    {
        var count = ArrangedChildren.Count;
        var missingWidth = MathF.Max(0, MeasureChildren(float.PositiveInfinity).X - space.X);
        // Five tabs of 200 need 1048 with gaps; in 900, 148 is missing, so each gives up 29.6, at
        // most 60.
        var paddingReduction = MathF.Min(TabUI.TextPadding, missingWidth / MathF.Max(1, count));
        // Equals the available width unless the padding was not enough; only then does the factor
        // below drop under 1.
        var totalWidth = space.X + missingWidth - count * paddingReduction;
        var left = 0f;
        foreach (var tab in ArrangedChildren)
        {
            var width = (tab.Measure().X - paddingReduction) * MathF.Min(1, space.X / totalWidth);
            Put(tab, left, 0, new(width, TabUI.BarHeight));
            left += width + Gap;
        }
    }
}
