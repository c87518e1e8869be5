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
        var size = new Vector2(-Gap, 0);
        foreach (var tab in ArrangedChildren)
            size = new(size.X + tab.Measure(width).X + Gap, TabUI.BarHeight);
        return size;
    }

    protected override void Arrange(Vector2 room)
    {
        var count = ArrangedChildren.Count;
        var missing = MathF.Max(0, MeasureChildren(float.PositiveInfinity).X - room.X);
        var lessAir = MathF.Min(TabUI.Air, missing / MathF.Max(1, count));
        var texts = room.X + missing - count * lessAir;
        var left = 0f;
        foreach (var tab in ArrangedChildren)
        {
            var width = (tab.Measure().X - lessAir) * MathF.Min(1, room.X / texts);
            Put(tab, left, 0, new(width, TabUI.BarHeight));
            left += width + Gap;
        }
    }
}
