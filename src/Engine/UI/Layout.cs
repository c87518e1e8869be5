namespace Engine;

/// <summary>
/// Base of rows, columns and other nodes that place their children. They do it only when a position or size is read after a change, and
/// skip inactive children and those that are <see cref="Node.PinnedTo"/> a spot.
/// </summary>
public abstract class Layout : Node
{
    bool isArranged;
    Vector2 arrangedSize;

    public float Gap { get; set => SetAndRemeasure(ref field, value); }

    public EdgeInsets Padding { get; set => SetAndRemeasure(ref field, value); }

    protected internal override bool StretchesByDefault => true;

    internal sealed override void EnsureArranged()
    {
        var size = Size;
        if (isArranged && arrangedSize == size)
            return;
        (isArranged, arrangedSize) = (true, size);
        Arrange(size - TotalPadding);
    }

    internal sealed override void InvalidateArrange() => isArranged = false;

    /// <summary>The padding of opposite sides added up.</summary>
    protected Vector2 TotalPadding => new(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);

    /// <summary>Must call <see cref="Put"/> for each of the <see cref="ArrangedChildren"/>.</summary>
    /// <param name="space">The size inside the padding.</param>
    protected abstract void Arrange(Vector2 space);

    protected ArrangedNodes ArrangedChildren => new(this);

    /// <summary>The size of all children with their gaps, without the padding.</summary>
    protected abstract Vector2 MeasureChildren(float width);

    protected sealed override Vector2 MeasureContent(float width) => MeasureChildren(width - TotalPadding.X) + TotalPadding;

    /// <summary>Places a child, measured from the padding on the left and at the top.</summary>
    protected void Put(Node child, float left, float top, Vector2 size)
    {
        var upperLeft = new Vector2(Padding.Left + left, arrangedSize.Y - Padding.Top - top);
        child.SetLayoutSlot(new(upperLeft with { Y = upperLeft.Y - size.Y }, upperLeft with { X = upperLeft.X + size.X }));
    }

    protected static float WidthOf(Node child, float requested, float space, Alignment alignment) =>
        child.HasExplicitWidth || !IsStretched(child, alignment) ? requested : Math.Min(space, child.MaxSize.X * child.LayoutScale);

    protected static float HeightOf(Node child, float requested, float space, Alignment alignment) =>
        child.HasExplicitHeight || !IsStretched(child, alignment) ? requested : Math.Min(space, child.MaxSize.Y * child.LayoutScale);

    /// <summary>The offset of an item of this length that is aligned in this space.</summary>
    protected static float AlignOffset(Alignment alignment, float space, float length) => alignment switch
    {
        Alignment.Start => 0,
        Alignment.End => space - length,
        _ => (space - length) / 2,
    };

    static bool IsStretched(Node child, Alignment alignment) =>
        alignment == Alignment.Stretch || (alignment == Alignment.Auto && child.StretchesByDefault);
}
