namespace Engine;

/// <summary>
/// Where a node is. y grows upwards. A node's own space has its origin at the pivot; the canvas' space has it at the lower
/// left corner of the canvas, which is 1080 units high. Sizes and places are worked out when they are read, so they are
/// always right.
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
    /// Pins the node to a spot of its parent, by the same spot of its own unless it has another <see cref="Pivot"/>. Rows and
    /// columns leave a pinned node alone: the picture behind them, the badge on a corner.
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

    /// <summary>The node's origin in its own rectangle, from 0, 0 (lower left) to 1, 1. It turns and grows around it.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            ownPivot = value;
            SetSpace(ref pivot, value);
        }
    }

    /// <summary>Its size where the anchors are one point; what it is larger than its stretch of the parent where they are not.</summary>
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

    /// <summary>The pivot's place, measured from the anchors, or from where a row or column puts it.</summary>
    public Vector2 Position { get => position; set => SetSpace(ref position, value); }

    /// <summary>The pivot's place in the parent's own space.</summary>
    public Vector2 LocalPosition
    {
        get => position + Origin;
        set => Position = value - Origin;
    }

    /// <summary>For motion: no neighbour gives way to it. A negative x mirrors.</summary>
    public Vector2 Scale { get => scale; set => SetSpace(ref scale, value); }

    /// <summary>How large it is shown, measured by its own units. Rows and columns give it as much room.</summary>
    public float ShownAt { get => shownAt; set => SetWish(ref shownAt, value); }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => rotation; set => SetSpace(ref rotation, value); }

    /// <summary>Degrees around the upright axis: 0 faces the player, 90 shows the edge.</summary>
    public float Turn { get => turn; set => SetSpace(ref turn, value); }

    /// <summary>Added to the scale while it hops.</summary>
    internal float Growth { get => growth; set => SetSpace(ref growth, value); }

    /// <summary>Added to the rotation while it shakes.</summary>
    internal float Tilt { get => tilt; set => SetSpace(ref tilt, value); }

    /// <summary>The real size. Setting it keeps the anchors. A node without a size of its own is as large as its content.</summary>
    public Vector2 Size
    {
        get
        {
            KnowSpace();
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

    /// <summary>The node's rectangle in its own space.</summary>
    public Area Bounds => new(-pivot * Size, (Vector2.One - pivot) * Size);

    public Vector2 CanvasPosition
    {
        get => ToCanvas.Translation;
        set => LocalPosition = Parent is { } parent ? parent.CanvasToInner(value) : value;
    }

    /// <summary>The middle of its rectangle on the canvas.</summary>
    public Vector2 CanvasCenter => LocalToCanvas(Bounds.Center);

    /// <summary>From the node's own space to the canvas.</summary>
    public Matrix3x2 ToCanvas
    {
        get
        {
            KnowSpace();
            return toCanvas;
        }
    }

    /// <summary>How the children's space lies in the node's own: the camera of a world, the place of a scrolled content.</summary>
    protected virtual Matrix3x2 ChildSpace => Matrix3x2.Identity;

    /// <summary>The size that children hang on.</summary>
    protected virtual Vector2 ChildArea => Size;

    Matrix3x2 InnerToCanvasMatrix => ChildSpace * ToCanvas;

    Vector2 Stretch => Parent is { } parent && anchors.Min != anchors.Max
        ? (anchors.Max - anchors.Min) * parent.ChildArea / shownAt
        : Vector2.Zero;

    /// <summary>Where a position of 0, 0 lies in the parent's own space.</summary>
    Vector2 Origin
    {
        get
        {
            if (Parent is not { } parent)
                return Vector2.Zero;
            parent.KnowSlots();
            if (slot is { } area)
                return area.Min + pivot * area.Size - parent.pivot * parent.Size;
            // Somebody above may only now find a place for the parent, or for this node.
            var room = parent.ChildArea;
            var at = anchors.Min + (anchors.Max - anchors.Min) * pivot;
            return (at - parent.pivot) * room;
        }
    }

    /// <summary>Stretches over the whole parent, but for these margins.</summary>
    public void Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        PinnedTo = Anchors.Fill;
        SizeDelta = new Vector2(-left - right, -bottom - top) / shownAt;
        Position = new Vector2(left, bottom) * (Vector2.One - pivot) - new Vector2(right, top) * pivot;
    }

    public Vector2 LocalToCanvas(Vector2 point) => Vector2.Transform(point, ToCanvas);

    public Vector2 CanvasToLocal(Vector2 point) => Vector2.Transform(point, Inverse(ToCanvas));

    /// <summary>A canvas point in the space of the children, where it is another one: the world seen by a camera.</summary>
    public Vector2 CanvasToInner(Vector2 point) => Vector2.Transform(point, Inverse(InnerToCanvasMatrix));

    public Vector2 InnerToCanvas(Vector2 point) => Vector2.Transform(point, InnerToCanvasMatrix);

    /// <summary>Whether a canvas point lies on the node. Nodes of another shape than their rectangle override it.</summary>
    public virtual bool Contains(Vector2 canvasPoint) =>
        Matrix3x2.Invert(ToCanvas, out var toLocal) && Bounds.Contains(Vector2.Transform(canvasPoint, toLocal));

    /// <summary>Moves below another parent without moving on the screen.</summary>
    public void MoveInto(Node parent)
    {
        var place = CanvasPosition;
        var measured = Size;
        parent.Add(this);
        Size = measured;
        CanvasPosition = place;
    }

    /// <summary>To be called when <see cref="ChildSpace"/> or <see cref="ChildArea"/> has changed.</summary>
    protected void ForgetChildSpace()
    {
        for (var i = 0; i < children.Count; i++)
            children[i].ForgetSpace();
        Invalidate();
    }

    internal void ForgetSpace()
    {
        // A known node has known parents only, so what is not known has nothing known below it.
        if (!spaceIsKnown)
            return;
        spaceIsKnown = false;
        for (var i = 0; i < children.Count; i++)
            children[i].ForgetSpace();
    }

    void KnowSpace()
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
        ForgetSpace();
        Invalidate();
    }

    static Matrix3x2 Inverse(Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : default;
}
