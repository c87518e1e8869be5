namespace Engine;

/// <summary>Arranges children in equal cells, by default as large as the largest child.</summary>
public class Grid : Layout
{
    readonly int columns;

    /// <param name="columns">0 for as many as fit.</param>
    /// <param name="gap">Between columns and between rows.</param>
    public Grid(int columns = 0, float gap = 0)
    {
        this.columns = columns;
        Gap = gap;
    }

    /// <summary>Null for the size of the largest child.</summary>
    public Vector2? CellSize { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Horizontal alignment of the cells. <see cref="Alignment.Stretch"/> makes them wider.</summary>
    public Alignment Justify { get; set => SetAndRemeasure(ref field, value); }

    public int ColumnsIn(float width)
    {
        if (columns > 0)
            return columns;
        var count = Math.Max(1, ArrangedChildren.Count);
        // The last column has no gap behind it, and a rounding error must not cost a column.
        return float.IsFinite(width) ? Math.Clamp((int)((width + Gap + .01f) / (ActualCellSize.X + Gap)), 1, count) : count;
    }

    protected override Vector2 MeasureChildren(float width)
    {
        var count = ArrangedChildren.Count;
        if (count == 0)
            return Vector2.Zero;
        var columnCount = Math.Min(ColumnsIn(width), count);
        var rowCount = (count + columnCount - 1) / columnCount;
        return new Vector2(columnCount, rowCount) * (ActualCellSize + new Vector2(Gap)) - new Vector2(Gap);
    }

    protected override void Arrange(Vector2 space)
    {
        var cellSize = ActualCellSize;
        var columnCount = ColumnsIn(space.X);
        if (Justify == Alignment.Stretch)
            cellSize.X = (space.X + Gap) / columnCount - Gap;
        var left = AlignOffset(Justify, space.X, columnCount * (cellSize.X + Gap) - Gap);
        var index = 0;
        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(cellSize.X);
            size = new(WidthOf(child, size.X, cellSize.X, Alignment.Stretch), HeightOf(child, size.Y, cellSize.Y, Alignment.Stretch));
            var corner = new Vector2(index % columnCount, index / columnCount) * (cellSize + new Vector2(Gap)) + (cellSize - size) / 2;
            Put(child, left + corner.X, corner.Y, size);
            index++;
        }
    }

    Vector2 ActualCellSize
    {
        get
        {
            if (CellSize is { } size)
                return size;
            var largest = Vector2.Zero;
            foreach (var child in ArrangedChildren)
                largest = Vector2.Max(largest, child.Measure());
            return largest;
        }
    }
}
