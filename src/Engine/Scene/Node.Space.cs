namespace Engine;

/// <summary>
/// Where a node is. y grows upwards. The origin of local space is the pivot; that of canvas space is the lower left corner of the
/// canvas, which is 1080 units high. Sizes and places are computed when they are read, so they are never outdated.
/// </summary>
public partial class Node
{
    Anchors anchors = Anchors.Center;
    Vector2? ownPivot;
    Vector2 pivot = new(.5f);
    Vector2 sizeDelta;
    Vector2 position;
    Vector2 scale = Vector2.One;
    float shownAt = 1;
    float rotation;
    float turn;
    float growth;
    float tilt;

    bool spaceIsKnown;
    Vector2 size;
    Matrix3x2 toCanvas;

    /// <summary>
    /// Attaches the node to a spot or an area of its parent. The pivot follows, unless <see cref="Pivot"/> was set. Layouts skip
    /// pinned nodes, such as a background or the badge on a corner.
    /// </summary>
    public Anchors PinnedTo
    {
        get => anchors;
        set
        {
            if (isPinned && anchors == value)
                return;
            anchors = value;
            isPinned = true;
            slot = null;
            pivot = ownPivot ?? (value.Min + value.Max) / 2;
            ForgetSize();
        }
    }

    /// <summary>The origin of local space, from 0, 0 (lower left) to 1, 1. The node rotates and scales around it.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            ownPivot = value;
            SetSpace(ref pivot, value);
        }
    }

    /// <summary>The size, if the anchors are a point. If they span an area, how much larger the node is than that area.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (hasWidth && hasHeight && sizeDelta == value)
                return;
            sizeDelta = value;
            hasWidth = hasHeight = true;
            ForgetSize();
        }
    }

    /// <summary>Where the pivot is, relative to the anchors or to the place that a layout has given the node.</summary>
    public Vector2 Position { get => position; set => SetSpace(ref position, value); }

    /// <summary>Where the pivot is in the parent's local space.</summary>
    public Vector2 LocalPosition
    {
        get => position + Origin;
        set => Position = value - Origin;
    }

    /// <summary>For animation: layouts ignore it. A negative x mirrors the node.</summary>
    public Vector2 Scale { get => scale; set => SetSpace(ref scale, value); }

    /// <summary>A permanent scale. Unlike <see cref="Scale"/>, layouts take it into account.</summary>
    public float LayoutScale { get => shownAt; set => SetWish(ref shownAt, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set => SetSpace(ref rotation, value); }

    /// <summary>Degrees around the vertical axis: 0 faces the player, 90 shows the edge.</summary>
    public float RotationY { get => turn; set => SetSpace(ref turn, value); }

    /// <summary>Added to <see cref="Scale"/> by <see cref="NodeAnimations.PunchScale"/>.</summary>
    internal float ScaleOffset { get => growth; set => SetSpace(ref growth, value); }

    /// <summary>Added to <see cref="Rotation"/> by <see cref="NodeAnimations.PunchRotation"/>.</summary>
    internal float RotationOffset { get => tilt; set => SetSpace(ref tilt, value); }

    /// <summary>The actual size: from a layout, as it was set, or that of the content. Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            EnsureTransform();
            return size;
        }
        set => SizeDelta = value - Stretch;
    }

    public float Width
    {
        get => Size.X;
        set
        {
            var delta = value - Stretch.X;
            if (hasWidth && sizeDelta.X == delta)
                return;
            sizeDelta.X = delta;
            hasWidth = true;
            ForgetSize();
        }
    }

    public float Height
    {
        get => Size.Y;
        set
        {
            var delta = value - Stretch.Y;
            if (hasHeight && sizeDelta.Y == delta)
                return;
            sizeDelta.Y = delta;
            hasHeight = true;
            ForgetSize();
        }
    }

    /// <summary>The node's rectangle in local space.</summary>
    public Rect Bounds => new(-pivot * Size, (Vector2.One - pivot) * Size);

    public Vector2 CanvasPosition
    {
        get => ToCanvas.Translation;
        set => LocalPosition = Parent is { } parent ? parent.CanvasToChild(value) : value;
    }

    /// <summary>The middle of <see cref="Bounds"/>, whereas <see cref="CanvasPosition"/> is the pivot.</summary>
    public Vector2 CanvasCenter => LocalToCanvas(Bounds.Center);

    /// <summary>Transforms local space to canvas space.</summary>
    public Matrix3x2 ToCanvas
    {
        get
        {
            EnsureTransform();
            return toCanvas;
        }
    }

    /// <summary>Transforms the space of the children to local space: the camera of a world.</summary>
    protected virtual Matrix3x2 ChildTransform => Matrix3x2.Identity;

    /// <summary>The size that the anchors of the children refer to.</summary>
    protected virtual Vector2 ChildAnchorSize => Size;

    Matrix3x2 InnerToCanvasMatrix => ChildTransform * ToCanvas;

    Vector2 Stretch => Parent is { } parent && anchors.Min != anchors.Max
        ? (anchors.Max - anchors.Min) * parent.ChildAnchorSize / shownAt
        : Vector2.Zero;

    /// <summary>Where <see cref="Position"/> 0, 0 lies in the parent's local space.</summary>
    Vector2 Origin
    {
        get
        {
            if (Parent is not { } parent)
                return Vector2.Zero;
            parent.EnsureArranged();
            if (slot is { } area)
                return area.Min + pivot * area.Size - parent.pivot * parent.Size;
            // Read this before the anchors: it may arrange an ancestor, which may move the parent or this node.
            var room = parent.ChildAnchorSize;
            var at = anchors.Min + (anchors.Max - anchors.Min) * pivot;
            return (at - parent.pivot) * room;
        }
    }

    /// <summary>Pins the node to the whole parent, minus these margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        PinnedTo = Anchors.Fill;
        SizeDelta = new Vector2(-left - right, -bottom - top) / shownAt;
        Position = new Vector2(left, bottom) * (Vector2.One - pivot) - new Vector2(right, top) * pivot;
    }

    public Vector2 LocalToCanvas(Vector2 point) => Vector2.Transform(point, ToCanvas);

    public Vector2 CanvasToLocal(Vector2 point) => Vector2.Transform(point, Inverse(ToCanvas));

    /// <summary>Converts a canvas point to the space of the children, see <see cref="ChildTransform"/>.</summary>
    public Vector2 CanvasToChild(Vector2 point) => Vector2.Transform(point, Inverse(InnerToCanvasMatrix));

    public Vector2 ChildToCanvas(Vector2 point) => Vector2.Transform(point, InnerToCanvasMatrix);

    /// <summary>Whether a canvas point lies on the node. Override it for shapes other than a rectangle.</summary>
    public virtual bool Contains(Vector2 canvasPoint) =>
        Matrix3x2.Invert(ToCanvas, out var toLocal) && Bounds.Contains(Vector2.Transform(canvasPoint, toLocal));

    /// <summary>Changes the parent, but neither the size nor the place on the screen.</summary>
    public void ReparentInPlace(Node parent)
    {
        var place = CanvasPosition;
        var measured = Size;
        parent.Add(this);
        Size = measured;
        CanvasPosition = place;
    }

    /// <summary>Call it when <see cref="ChildTransform"/> or <see cref="ChildAnchorSize"/> has changed.</summary>
    protected void InvalidateChildTransforms()
    {
        for (var i = 0; i < children.Count; i++)
            children[i].InvalidateTransform();
        Invalidate();
    }

    internal void InvalidateTransform()
    {
        // Computing a node computes its ancestors first, so the descendants of an outdated node are outdated already.
        if (!spaceIsKnown)
            return;
        spaceIsKnown = false;
        for (var i = 0; i < children.Count; i++)
            children[i].InvalidateTransform();
    }

    void EnsureTransform()
    {
        if (spaceIsKnown)
            return;
        var origin = Origin;
        size = slot?.Size / shownAt ?? HangingSize();
        var grown = scale + new Vector2(growth);
        var toParent = Matrix3x2.CreateScale(shownAt * (turn == 0 ? grown : new(grown.X * MathF.Cos(turn * MathF.PI / 180), grown.Y)));
        if (rotation + tilt is var tilted and not 0)
            toParent *= Matrix3x2.CreateRotation(tilted * MathF.PI / 180);
        toParent.Translation = position + origin;
        toCanvas = Parent is { } parent ? toParent * parent.InnerToCanvasMatrix : toParent;
        spaceIsKnown = true;
    }

    void SetSpace<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        InvalidateTransform();
        Invalidate();
    }

    static Matrix3x2 Inverse(Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : default;
}
