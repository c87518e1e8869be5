namespace Engine;

/// <summary>Arranges children beside each other, and continues on the next line when the width is used up.</summary>
public class WrappingRow : Layout
{
    public WrappingRow(float gap = 0) => Gap = gap;

    /// <summary>Horizontal alignment of each line.</summary>
    public Alignment Justify { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Space between lines. Null for the same as between children.</summary>
    public float? LineGap { get; set => SetAndRemeasure(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var size = Vector2.Zero;
        for (var first = 0; MeasureLine(first, width) is { Count: > 0 } line; first += line.Count)
            size = new(Math.Max(size.X, line.Size.X), size.Y + line.Size.Y + (first > 0 ? LineGap ?? Gap : 0));
        return size;
    }

    protected override void Arrange(Vector2 space)
    {
        var top = AlignOffset(Alignment.Auto, space.Y, MeasureChildren(space.X).Y);
        for (var first = 0; MeasureLine(first, space.X) is { Count: > 0 } line; first += line.Count)
        {
            var left = AlignOffset(Justify, space.X, line.Size.X);
            var index = 0;
            foreach (var child in ArrangedChildren)
            {
                var isInLine = index >= first && index < first + line.Count;
                index++;
                if (!isInLine)
                    continue;
                var size = child.Measure(space.X);
                Put(child, left, top + AlignOffset(Alignment.Auto, line.Size.Y, size.Y), size);
                left += size.X + Gap;
            }
            top += line.Size.Y + (LineGap ?? Gap);
        }
    }

    /// <summary>The number of children in the line that begins with this one, and the size of the line.</summary>
    (int Count, Vector2 Size) MeasureLine(int first, float width)
    {
        var (index, count, size) = (0, 0, Vector2.Zero);
        foreach (var child in ArrangedChildren)
        {
            if (index++ < first)
                continue;
            var requested = child.Measure(width);
            var end = size.X + requested.X + (count > 0 ? Gap : 0);
            // A rounding error doesn't start a new line.
            if (count > 0 && end > width + .01f)
                break;
            count++;
            size = new(end, Math.Max(size.Y, requested.Y));
        }
        return (count, size);
    }
}
