namespace Engine;

/// <summary>Places children in front of each other, with a padding around them: the content of a panel.</summary>
public class Stack : Layout
{
    public Stack(EdgeInsets padding = default) => Padding = padding;

    /// <summary>Horizontal alignment of each child.</summary>
    public Alignment Align { get; set => SetAndRemeasure(ref field, value); }

    /// <summary>Vertical alignment of each child.</summary>
    public Alignment Justify { get; set => SetAndRemeasure(ref field, value); }

    protected override Vector2 MeasureChildren(float width)
    {
        var size = Vector2.Zero;
        foreach (var child in ArrangedChildren)
            size = Vector2.Max(size, child.Measure(width));
        return size;
    }

    protected override void Arrange(Vector2 room)
    {
        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(room.X);
            size = new(WidthOf(child, size.X, room.X, Align), HeightOf(child, size.Y, room.Y, Justify));
            Put(child, AlignOffset(Align, room.X, size.X), AlignOffset(Justify, room.Y, size.Y), size);
        }
    }
}
