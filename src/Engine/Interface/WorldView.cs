namespace Engine;

/// <summary>
/// A window into a world with units of its own, seen by a camera. The positions of its children are places in that world;
/// what they draw is measured in it too, unless it stands in a <see cref="WorldArt"/>.
/// <para>
/// Whoever stands further down stands in front. An <see cref="Node.Order"/> counts within the world: the ground has one below
/// 0, and what nothing may cover, such as numbers and bars, one above.
/// </para>
/// </summary>
public class WorldView : Node
{
    /// <summary>The battlefield.</summary>
    public static readonly Vector2 Battlefield = new(16, 6.4f);

    readonly List<Node> byDepth = [];
    Vector2 camera;
    Vector2 seen = Battlefield;

    public WorldView() => PinnedTo = Anchors.Fill;

    /// <summary>The place in the middle of the view.</summary>
    public Vector2 Camera
    {
        get => camera;
        set
        {
            if (camera == value)
                return;
            camera = value;
            ForgetChildSpace();
        }
    }

    /// <summary>How much of the world is seen at least; a side of 0 follows the other one.</summary>
    public Vector2 Seen
    {
        get => seen;
        set
        {
            if (seen == value)
                return;
            seen = value;
            ForgetChildSpace();
        }
    }

    /// <summary>Canvas units for one unit of the world.</summary>
    public float Zoom => Math.Min(seen.X > 0 ? Size.X / seen.X : float.MaxValue, seen.Y > 0 ? Size.Y / seen.Y : float.MaxValue);

    public Vector2 ToWorld(Vector2 canvasPoint) => CanvasToInner(canvasPoint);

    public Vector2 FromWorld(Vector2 worldPoint) => InnerToCanvas(worldPoint);

    /// <summary>All outlines that a place in the world lies in, the topmost first.</summary>
    /// <param name="worldPoint">The place.</param>
    /// <param name="found">Emptied and filled.</param>
    public void FindOutlines(Vector2 worldPoint, List<Outline> found)
    {
        found.Clear();
        SortByDepth();
        var canvasPoint = FromWorld(worldPoint);
        foreach (var child in byDepth)
            Collect(child, canvasPoint, found);
        found.Reverse();
    }

    protected override Matrix3x2 ChildSpace =>
        Matrix3x2.CreateTranslation(-camera) * Matrix3x2.CreateScale(Zoom) * Matrix3x2.CreateTranslation(Bounds.Center);

    protected override Vector2 ChildArea => Vector2.Zero;

    protected override Vector2 MeasureContent(float width) => Vector2.Zero;

    protected override void OnChildChanged(Node child) => byDepth.Clear();

    protected override void DrawChildren(DrawContext context)
    {
        SortByDepth();
        var outer = context.BeginOrder();
        foreach (var child in byDepth)
        {
            if (child.Order < 0)
                context.DrawNow(child);
            else
                child.DrawTree(context);
        }
        context.EndOrder(outer);
    }

    static void Collect(Node node, Vector2 canvasPoint, List<Outline> found)
    {
        if (!node.IsActive || !node.IsVisible)
            return;
        if (node is Outline outline && outline.Contains(canvasPoint))
            found.Add(outline);
        for (var i = 0; i < node.Children.Count; i++)
            Collect(node.Children[i], canvasPoint, found);
    }

    static bool IsBehind(Node one, Node other)
    {
        var (order, otherOrder) = (Math.Min(one.Order ?? 0, 0), Math.Min(other.Order ?? 0, 0));
        return order != otherOrder ? order < otherOrder : one.Position.Y > other.Position.Y;
    }

    /// <summary>The furthest first. From one picture to the next hardly anybody changes places.</summary>
    void SortByDepth()
    {
        if (byDepth.Count != Children.Count)
        {
            byDepth.Clear();
            byDepth.AddRange(Children);
        }
        for (var i = 1; i < byDepth.Count; i++)
            for (var at = i; at > 0 && IsBehind(byDepth[at], byDepth[at - 1]); at--)
                (byDepth[at], byDepth[at - 1]) = (byDepth[at - 1], byDepth[at]);
    }
}
