namespace Engine;

/// <summary>
/// Gives its children their places. It works only when somebody asks for a place and something has changed since. A child
/// that is <see cref="Node.PinnedTo"/> a spot is left alone, one that is switched off leaves no gap.
/// </summary>
public abstract class Layout : Node
{
    bool isArranged;
    Vector2 arrangedFor;

    /// <summary>Room between the children.</summary>
    public float Gap { get; set => SetMeasure(ref field, value); }

    /// <summary>Room around them.</summary>
    public Edges Padding { get; set => SetMeasure(ref field, value); }

    protected internal override bool TakesAllRoom => true;

    internal sealed override void KnowSlots()
    {
        var size = Size;
        if (isArranged && arrangedFor == size)
            return;
        (isArranged, arrangedFor) = (true, size);
        Arrange(size - Around);
    }

    internal sealed override void ForgetSlots() => isArranged = false;

    /// <summary>Both paddings together.</summary>
    protected Vector2 Around => new(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);

    /// <summary>Calls <see cref="Put"/> for each of the <see cref="ArrangedChildren"/>.</summary>
    /// <param name="room">Within the padding.</param>
    protected abstract void Arrange(Vector2 room);

    /// <summary>The children that get a place here.</summary>
    protected ArrangedNodes ArrangedChildren => new(this);

    /// <summary>The size of all children with their gaps, within the padding.</summary>
    protected abstract Vector2 MeasureChildren(float width);

    protected sealed override Vector2 MeasureContent(float width) => MeasureChildren(width - Around.X) + Around;

    /// <param name="child">Whose place it is.</param>
    /// <param name="left">From the left padding to the right.</param>
    /// <param name="top">From the upper padding downwards.</param>
    /// <param name="size">The size it gets.</param>
    protected void Put(Node child, float left, float top, Vector2 size)
    {
        var upperLeft = new Vector2(Padding.Left + left, arrangedFor.Y - Padding.Top - top);
        child.GiveSlot(new(upperLeft with { Y = upperLeft.Y - size.Y }, upperLeft with { X = upperLeft.X + size.X }));
    }

    protected static float WidthOf(Node child, float wanted, float room, Alignment alignment) =>
        child.KeepsWidth || !IsStretched(child, alignment) ? wanted : Math.Min(room, child.MaxSize.X * child.ShownAt);

    protected static float HeightOf(Node child, float wanted, float room, Alignment alignment) =>
        child.KeepsHeight || !IsStretched(child, alignment) ? wanted : Math.Min(room, child.MaxSize.Y * child.ShownAt);

    /// <summary>Where something begins that is aligned in more room than it needs.</summary>
    protected static float Begin(Alignment alignment, float room, float length) => alignment switch
    {
        Alignment.Start => 0,
        Alignment.End => room - length,
        _ => (room - length) / 2,
    };

    static bool IsStretched(Node child, Alignment alignment) =>
        alignment == Alignment.Stretch || (alignment == Alignment.Usual && child.TakesAllRoom);
}
