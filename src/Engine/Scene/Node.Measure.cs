namespace Engine;

/// <summary>
/// How large a node would like to be. What was set holds; without that it is as large as its content, and a row or column
/// above decides what it gets.
/// </summary>
public partial class Node
{
    bool isPinned;
    bool hasWidth;
    bool hasHeight;
    Vector2 minSize;
    Vector2 maxSize = new(float.PositiveInfinity);
    float grow;
    Area? slot;
    Vector2 measured;
    float measuredRoom = float.NaN;

    /// <summary>The share of a row's or column's free room that this node takes; all growing ones share it by this number.</summary>
    public float Grow { get => grow; set => SetWish(ref grow, value); }

    /// <summary>A node without a size of its own is at least as large.</summary>
    public Vector2 MinSize { get => minSize; set => SetWish(ref minSize, value); }

    /// <summary>A node without a size of its own is at most as large: a text wraps here.</summary>
    public Vector2 MaxSize { get => maxSize; set => SetWish(ref maxSize, value); }

    /// <summary>Whether it has a width of its own, set or stretched.</summary>
    protected bool HasWidth => hasWidth || anchors.Min.X != anchors.Max.X;

    protected bool HasHeight => hasHeight || anchors.Min.Y != anchors.Max.Y;

    internal bool KeepsWidth => hasWidth;

    internal bool KeepsHeight => hasHeight;

    /// <summary>Whether a row or column gives it a place: it isn't pinned to a spot of its own or switched off.</summary>
    internal bool IsArranged => !isPinned && active && !IsDestroyed && this is not Behaviour;

    /// <summary>
    /// Whether a layout gives it all the room across: layouts, lists and fields want that. Everything else keeps its size and
    /// stands in the middle.
    /// </summary>
    protected internal virtual bool TakesAllRoom => false;

    /// <summary>The size that this node would like to have where there is so much width.</summary>
    public Vector2 Measure(float room = float.PositiveInfinity)
    {
        if (hasWidth && hasHeight)
            return sizeDelta * shownAt;
        var fitting = Fitting(hasWidth ? sizeDelta.X : room / shownAt);
        return new Vector2(hasWidth ? sizeDelta.X : fitting.X, hasHeight ? sizeDelta.Y : fitting.Y) * shownAt;
    }

    /// <summary>The size of the content where there is so much width; here that of the largest child that isn't pinned.</summary>
    protected virtual Vector2 MeasureContent(float width)
    {
        var largest = Vector2.Zero;
        for (var i = 0; i < children.Count; i++)
            if (children[i].IsArranged)
                largest = Vector2.Max(largest, children[i].Measure());
        return largest;
    }

    /// <summary>To be called when the content has another size. Whoever depends on it is measured again when somebody asks.</summary>
    protected void ForgetMeasure()
    {
        if (!HasWidth || !HasHeight)
        {
            ForgetSize();
            return;
        }
        measuredRoom = float.NaN;
        ForgetSlots();
        ForgetChildSpace();
    }

    /// <summary>For the setter of whatever gives the content another size.</summary>
    protected void SetMeasure<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ForgetMeasure();
    }

    /// <summary>Whoever arranges its children gives each a place here, if it hasn't yet.</summary>
    internal virtual void KnowSlots() { }

    /// <summary>Something changed that the places of the children depend on.</summary>
    internal virtual void ForgetSlots() { }

    internal void GiveSlot(Area? area)
    {
        if (slot == area)
            return;
        slot = area;
        ForgetSpace();
    }

    void ForgetSize()
    {
        measuredRoom = float.NaN;
        ForgetSlots();
        ForgetSpace();
        Invalidate();
        Parent?.ChildChanged(this);
    }

    void ChildChanged(Node child)
    {
        if (child is not Behaviour)
            ForgetMeasure();
        OnChildChanged(child);
    }

    /// <summary>The size where no row or column decides: set, stretched or that of the content, each way by itself.</summary>
    Vector2 HangingSize()
    {
        var said = Stretch + sizeDelta;
        if (HasWidth && HasHeight)
            return said;
        var fitting = Fitting(HasWidth ? said.X : float.PositiveInfinity);
        return new(HasWidth ? said.X : fitting.X, HasHeight ? said.Y : fitting.Y);
    }

    Vector2 Fitting(float room)
    {
        room = Math.Min(room, maxSize.X);
        if (measuredRoom != room)
        {
            measured = MeasureContent(room);
            measuredRoom = room;
        }
        return Vector2.Max(minSize, Vector2.Min(measured, maxSize));
    }

    void SetWish<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        ForgetSize();
    }
}
