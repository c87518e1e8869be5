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

    protected override void Arrange(Vector2 space)
    {
        foreach (var child in ArrangedChildren)
        {
            var size = child.Measure(space.X);
            size = new(WidthOf(child, size.X, space.X, Align), HeightOf(child, size.Y, space.Y, Justify));
            Put(child, AlignOffset(Align, space.X, size.X), AlignOffset(Justify, space.Y, size.Y), size);
        }
    }
}
