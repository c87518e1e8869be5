namespace Engine;

/// <summary>
/// The size that a node requests: the one that was set, otherwise that of its content. A layout may give it another one.
/// </summary>
public partial class Node
{
    bool isPinned;
    Vector2 minSize;
    Vector2 maxSize = new(float.PositiveInfinity);
    float grow;

    /// <summary>
    /// The area that a layout has given this node, from the parent's lower left corner. Null if the parent doesn't arrange it.
    /// </summary>
    Rect? slot;

    Vector2 measuredSize;

    /// <summary>The available width to which <see cref="measuredSize"/> belongs. NaN if that is outdated.</summary>
    float measuredForWidth = float.NaN;

    /// <summary>Weight by which a row or column shares out its free space; 0 gets none.</summary>
    public float Grow { get => grow; set => SetAndInvalidateSize(ref grow, value); }

    /// <summary>Lower limit for a size that wasn't set.</summary>
    public Vector2 MinSize { get => minSize; set => SetAndInvalidateSize(ref minSize, value); }

    /// <summary>Upper limit for a size that wasn't set. Texts wrap here.</summary>
    public Vector2 MaxSize { get => maxSize; set => SetAndInvalidateSize(ref maxSize, value); }

    /// <summary>Whether the width was set or follows the parent, instead of the content.</summary>
    protected bool HasDefiniteWidth => HasExplicitWidth || anchors.Min.X != anchors.Max.X;

    protected bool HasDefiniteHeight => HasExplicitHeight || anchors.Min.Y != anchors.Max.Y;

    internal bool HasExplicitWidth { get; private set; }

    internal bool HasExplicitHeight { get; private set; }

    /// <summary>Whether layouts arrange it.</summary>
    internal bool ParticipatesInLayout => !isPinned && active && !IsDestroyed && this is not Behaviour;

    /// <summary>Whether rows and columns stretch it across by default, like layouts, lists and fields. Other nodes are centred.</summary>
    protected internal virtual bool StretchesByDefault => false;

    /// <summary>The size that the node requests if this much width is available.</summary>
    public Vector2 Measure(float availableWidth = float.PositiveInfinity)
    {
        if (HasExplicitWidth && HasExplicitHeight)
            return sizeDelta * layoutScale;
        var contentSize = GetContentSize(HasExplicitWidth ? sizeDelta.X : availableWidth / layoutScale);
        return new Vector2(HasExplicitWidth ? sizeDelta.X : contentSize.X, HasExplicitHeight ? sizeDelta.Y : contentSize.Y) * layoutScale;
    }

    /// <summary>The size of the content if this much width is available. By default the largest child that isn't pinned.</summary>
    protected virtual Vector2 MeasureContent(float width)
    {
        var largest = Vector2.Zero;
        for (var i = 0; i < children.Count; i++)
            if (children[i].ParticipatesInLayout)
                largest = Vector2.Max(largest, children[i].Measure());
        return largest;
    }

    /// <summary>Call it when the content has another size. What depends on it is measured again when it is next read.</summary>
    protected void InvalidateMeasure()
    {
        if (!HasDefiniteWidth || !HasDefiniteHeight)
        {
            InvalidateSize();
            return;
        }
        measuredForWidth = float.NaN;
        InvalidateArrange();
        InvalidateChildTransforms();
    }

    /// <summary>For setters of properties that change the size of the content.</summary>
    protected void SetAndRemeasure<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        InvalidateMeasure();
    }

    /// <summary>Layouts arrange their children here, unless nothing has changed.</summary>
    internal virtual void EnsureArranged() { }

    /// <summary>Marks the positions of the children as outdated.</summary>
    internal virtual void InvalidateArrange() { }

    internal void SetLayoutSlot(Rect? area)
    {
        if (slot == area)
            return;
        slot = area;
        InvalidateTransform();
    }

    /// <summary>The node requests another size, so its parent has to measure it again.</summary>
    void InvalidateSize()
    {
        measuredForWidth = float.NaN;
        InvalidateArrange();
        InvalidateTransform();
        Invalidate();
        Parent?.HandleChildChange(this);
    }

    void HandleChildChange(Node child)
    {
        if (child is not Behaviour)
            InvalidateMeasure();
        OnChildChanged(child);
    }

    /// <summary>The size outside of a layout: set, stretched or that of the content, separately for width and height.</summary>
    Vector2 GetSizeOutsideLayout()
    {
        var ownSize = Stretch + sizeDelta;
        if (HasDefiniteWidth && HasDefiniteHeight)
            return ownSize;
        var contentSize = GetContentSize(HasDefiniteWidth ? ownSize.X : float.PositiveInfinity);
        return new(HasDefiniteWidth ? ownSize.X : contentSize.X, HasDefiniteHeight ? ownSize.Y : contentSize.Y);
    }

    Vector2 GetContentSize(float availableWidth)
    {
        availableWidth = Math.Min(availableWidth, maxSize.X);
        if (measuredForWidth != availableWidth)
        {
            measuredSize = MeasureContent(availableWidth);
            measuredForWidth = availableWidth;
        }
        return Vector2.Max(minSize, Vector2.Min(measuredSize, maxSize));
    }

    /// <summary>For setters of properties that the parent's layout depends on, even if the size of this node was set.</summary>
    void SetAndInvalidateSize<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        InvalidateSize();
    }
}
