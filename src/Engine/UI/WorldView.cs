namespace Engine;

/// <summary>
/// Shows a world with its own units through a camera. Positions and sizes of the children are in those units, except in a
/// <see cref="WorldCanvas"/>.
/// <para>
/// Children with a smaller y are in front. A <see cref="Node.ZIndex"/> only counts within the world: below 0 for the ground,
/// above 0 for numbers and bars that nothing may cover.
/// </para>
/// </summary>
public class WorldView : Node
{
    /// <summary>The size of the battlefield in world units.</summary>
    public static readonly Vector2 BattlefieldSize = new(16, 6.4f);

    readonly List<Node> childrenByDepth = [];
    Vector2 camera;
    Vector2 visibleSize = BattlefieldSize;

    public WorldView() => PinnedTo = Anchors.Fill;

    /// <summary>The point of the world that is shown in the centre.</summary>
    public Vector2 CameraPosition
    {
        get => camera;
        set
        {
            if (camera == value)
                return;
            camera = value;
            InvalidateChildTransforms();
        }
    }

    /// <summary>World units that are visible at any aspect ratio. A side of 0 follows from the other one.</summary>
    public Vector2 VisibleSize
    {
        get => visibleSize;
        set
        {
            if (visibleSize == value)
                return;
            visibleSize = value;
            InvalidateChildTransforms();
        }
    }

    /// <summary>Canvas units per unit of the world.</summary>
    public float Zoom => Math.Min(visibleSize.X > 0 ? Size.X / visibleSize.X : float.MaxValue, visibleSize.Y > 0 ? Size.Y / visibleSize.Y : float.MaxValue);

    public Vector2 CanvasToWorld(Vector2 canvasPoint) => CanvasToChild(canvasPoint);

    public Vector2 WorldToCanvas(Vector2 worldPoint) => ChildToCanvas(worldPoint);

    protected override Matrix3x2 ChildTransform =>
        Matrix3x2.CreateTranslation(-camera) * Matrix3x2.CreateScale(Zoom) * Matrix3x2.CreateTranslation(Bounds.Center);

    protected override Vector2 ChildAnchorSize => Vector2.Zero;

    protected override Vector2 MeasureContent(float width) => Vector2.Zero;

    protected override void OnChildChanged(Node child) => childrenByDepth.Clear();

    protected override void DrawChildren(DrawContext context)
    {
        SortByDepth();
        var outer = context.BeginZOrder();
        foreach (var child in childrenByDepth)
        {
            // Otherwise the ground would be drawn after the nodes without a ZIndex.
            if (child.ZIndex < 0)
                context.DrawNow(child);
            else
                child.DrawTree(context);
        }
        context.EndZOrder(outer);
    }

    static bool IsBehind(Node first, Node second)
    {
        // Nodes above 0 are drawn last in any case.
        var (zIndex, secondZIndex) = (Math.Min(first.ZIndex ?? 0, 0), Math.Min(second.ZIndex ?? 0, 0));
        return zIndex != secondZIndex ? zIndex < secondZIndex : first.Position.Y > second.Position.Y;
    }

    /// <summary>Sorts from back to front. Insertion sort is fast here, because the order hardly changes between frames.</summary>
    void SortByDepth()
    {
        if (childrenByDepth.Count != Children.Count)
        {
            childrenByDepth.Clear();
            childrenByDepth.AddRange(Children);
        }
        for (var i = 1; i < childrenByDepth.Count; i++)
        {
            for (var j = i; j > 0 && IsBehind(childrenByDepth[j], childrenByDepth[j - 1]); j--)
                (childrenByDepth[j], childrenByDepth[j - 1]) = (childrenByDepth[j - 1], childrenByDepth[j]);
        }
    }
}
