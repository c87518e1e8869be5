namespace Engine;

/// <summary>Arranges children below each other. Texts wrap; children with <see cref="Node.Grow"/> share the free height.</summary>
public class Column : Layout
{
    public Column(float gap = 0) => Gap = gap;

    /// <summary>Horizontal alignment of each child.</summary>
    public Alignment Align { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Vertical alignment of all children together.</summary>
    public Alignment Justify { get; set => SetAndRemeasure(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var size = Vector2.Zero;
        var count = 0;
        foreach (var child in ArrangedChildren)
        {
            var wanted = child.Measure(width);
            size = new(Math.Max(size.X, wanted.X), size.Y + wanted.Y);
            count++;
        }
        return size with { Y = size.Y + Gap * Math.Max(0, count - 1) };
    }

    protected override void Arrange(Vector2 room)
    {
        var (used, growing, count) = (0f, 0f, 0);
        foreach (var child in ArrangedChildren)
        {
            used += child.Grow > 0 ? 0 : child.Measure(room.X).Y;
            growing += child.Grow;
            count++;
        }
        var free = room.Y - used - Gap * (count - 1);
        var gap = Gap;
        var top = 0f;
        if (growing == 0 && Justify == Alignment.Stretch && count > 1)
            gap += free / (count - 1);
        else if (growing == 0)
            top = AlignOffset(Justify, free, 0);

        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(room.X);
            size.X = WidthOf(child, size.X, room.X, Align);
            if (child.Grow > 0)
                size.Y = Math.Max(0, free * child.Grow / growing);
            Put(child, AlignOffset(Align, room.X, size.X), top, size);
            top += size.Y + gap;
        }
    }
}
