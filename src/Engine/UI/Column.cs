/*
 * Stacks children in two steps: MeasureChildren reports the widest child and the sum of heights
 * and gaps, and Arrange divides the height actually given. Arrange first sums fixed heights and
 * Grow values, then places the children from the top down. Justify has an effect only if no child
 * grows.
 */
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
            var requested = child.Measure(width);
            size = new(Math.Max(size.X, requested.X), size.Y + requested.Y);
            count++;
        }
        return size with { Y = size.Y + Gap * Math.Max(0, count - 1) };
    }

    protected override void Arrange(Vector2 space)
    {
        var (usedHeight, totalGrow, count) = (0f, 0f, 0);
        foreach (var child in ArrangedChildren)
        {
            usedHeight += child.Grow > 0 ? 0 : child.Measure(space.X).Y;
            totalGrow += child.Grow;
            count++;
        }
        // Height 100, gap 10 and children of 20 and 30 leave 40. Stretch then widens the gap to
        // 50, so the second child starts at 70 and ends at 100.
        var freeHeight = space.Y - usedHeight - Gap * (count - 1);
        var gap = Gap;
        var top = 0f;
        if (totalGrow == 0 && Justify == Alignment.Stretch && count > 1)
            gap += freeHeight / (count - 1);
        else if (totalGrow == 0)
            top = AlignOffset(Justify, freeHeight, length: 0);

        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(space.X);
            size.X = WidthOf(child, size.X, space.X, Align);
            // Grow values 1 and 3 split a free height of 80 into 20 and 60. Negative free height
            // gives 0.
            if (child.Grow > 0)
                size.Y = Math.Max(0, freeHeight * child.Grow / totalGrow);
            Put(child, AlignOffset(Align, space.X, size.X), top, size);
            top += size.Y + gap;
        }
    }
}
