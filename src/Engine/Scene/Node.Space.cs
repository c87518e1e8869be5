namespace Engine;

/// <summary>
/// Where a node is. y grows upwards. The origin of local space is the pivot; that of canvas space is the lower left corner of the
/// canvas, which is 1080 units high. Sizes and positions are computed when they are read, so they are never outdated.
/// </summary>
public partial class Node
{
    Anchors anchors = Anchors.Center;
    Vector2? explicitPivot;
    Vector2 pivot = new(.5f);
    Vector2 sizeDelta;
    Vector2 position;
    Vector2 scale = Vector2.One;
    float layoutScale = 1;
    float rotation;
    float rotationY;
    float scaleOffset;
    float rotationOffset;

    bool isTransformValid;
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
            pivot = explicitPivot ?? (value.Min + value.Max) / 2;
            InvalidateSize();
        }
    }

    /// <summary>The origin of local space, from 0, 0 (lower left) to 1, 1. The node rotates and scales around it.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            explicitPivot = value;
            SetAndInvalidateTransform(ref pivot, value);
        }
    }

    /// <summary>The size, if the anchors are a point. If they span an area, how much larger the node is than that area.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (HasExplicitWidth && HasExplicitHeight && sizeDelta == value)
                return;
            sizeDelta = value;
            HasExplicitWidth = HasExplicitHeight = true;
            InvalidateSize();
        }
    }

    /// <summary>Where the pivot is, relative to the anchors or to the slot that a layout has given the node.</summary>
    public Vector2 Position { get => position; set => SetAndInvalidateTransform(ref position, value); }

    /// <summary>Where the pivot is in the parent's local space.</summary>
    public Vector2 LocalPosition
    {
        get => position + Origin;
        set => Position = value - Origin;
    }

    /// <summary>For animation: layouts ignore it. A negative x mirrors the node.</summary>
    public Vector2 Scale { get => scale; set => SetAndInvalidateTransform(ref scale, value); }

    /// <summary>A permanent scale. Unlike <see cref="Scale"/>, layouts take it into account.</summary>
    public float LayoutScale { get => layoutScale; set => SetAndInvalidateSize(ref layoutScale, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set => SetAndInvalidateTransform(ref rotation, value); }

    /// <summary>Degrees around the vertical axis: 0 faces the player, 90 shows the edge.</summary>
    public float RotationY { get => rotationY; set => SetAndInvalidateTransform(ref rotationY, value); }

    /// <summary>Added to <see cref="Scale"/> by <see cref="NodeAnimations.PunchScale"/>.</summary>
    internal float ScaleOffset { get => scaleOffset; set => SetAndInvalidateTransform(ref scaleOffset, value); }

    /// <summary>Added to <see cref="Rotation"/> by <see cref="NodeAnimations.PunchRotation"/>.</summary>
    internal float RotationOffset { get => rotationOffset; set => SetAndInvalidateTransform(ref rotationOffset, value); }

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
            if (HasExplicitWidth && sizeDelta.X == delta)
                return;
            sizeDelta.X = delta;
            HasExplicitWidth = true;
            InvalidateSize();
        }
    }

    public float Height
    {
        get => Size.Y;
        set
        {
            var delta = value - Stretch.Y;
            if (HasExplicitHeight && sizeDelta.Y == delta)
                return;
            sizeDelta.Y = delta;
            HasExplicitHeight = true;
            InvalidateSize();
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

    Matrix3x2 ChildToCanvasMatrix => ChildTransform * ToCanvas;

    /// <summary>The size of the area that the anchors span, before <see cref="LayoutScale"/>. Zero if they are a point.</summary>
    Vector2 Stretch => Parent is { } parent && anchors.Min != anchors.Max
        ? (anchors.Max - anchors.Min) * parent.ChildAnchorSize / layoutScale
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
            var anchorSize = parent.ChildAnchorSize;
            var anchor = anchors.Min + (anchors.Max - anchors.Min) * pivot;
            return (anchor - parent.pivot) * anchorSize;
        }
    }

    /// <summary>Pins the node to the whole parent, minus these margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        PinnedTo = Anchors.Fill;
        SizeDelta = new Vector2(-left - right, -bottom - top) / layoutScale;
        Position = new Vector2(left, bottom) * (Vector2.One - pivot) - new Vector2(right, top) * pivot;
    }

    public Vector2 LocalToCanvas(Vector2 point) => Vector2.Transform(point, ToCanvas);

    public Vector2 CanvasToLocal(Vector2 point) => Vector2.Transform(point, Inverse(ToCanvas));

    /// <summary>Converts a canvas point to the space of the children, see <see cref="ChildTransform"/>.</summary>
    public Vector2 CanvasToChild(Vector2 point) => Vector2.Transform(point, Inverse(ChildToCanvasMatrix));

    public Vector2 ChildToCanvas(Vector2 point) => Vector2.Transform(point, ChildToCanvasMatrix);

    /// <summary>Whether a canvas point lies on the node. Override it for shapes other than a rectangle.</summary>
    public virtual bool Contains(Vector2 canvasPoint) =>
        Matrix3x2.Invert(ToCanvas, out var toLocal) && Bounds.Contains(Vector2.Transform(canvasPoint, toLocal));

    /// <summary>Changes the parent, but neither the size nor the position on the screen.</summary>
    public void ReparentInPlace(Node parent)
    {
        var (previousPosition, previousSize) = (CanvasPosition, Size);
        parent.Add(this);
        Size = previousSize;
        CanvasPosition = previousPosition;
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
        if (!isTransformValid)
            return;
        isTransformValid = false;
        for (var i = 0; i < children.Count; i++)
            children[i].InvalidateTransform();
    }

    void EnsureTransform()
    {
        if (isTransformValid)
            return;
        // Read the origin first: the parent arranges its children for it, which sets the slot.
        var origin = Origin;
        size = slot?.Size / layoutScale ?? GetSizeOutsideLayout();
        var totalScale = layoutScale * (scale + new Vector2(scaleOffset));
        if (rotationY != 0)
            totalScale.X *= MathF.Cos(rotationY * MathF.PI / 180);
        var toParent = Matrix3x2.CreateScale(totalScale);
        if (rotation + rotationOffset is var totalRotation and not 0)
            toParent *= Matrix3x2.CreateRotation(totalRotation * MathF.PI / 180);
        toParent.Translation = position + origin;
        toCanvas = Parent is { } parent ? toParent * parent.ChildToCanvasMatrix : toParent;
        isTransformValid = true;
    }

    void SetAndInvalidateTransform<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        InvalidateTransform();
        Invalidate();
    }

    static Matrix3x2 Inverse(Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : default;
}
