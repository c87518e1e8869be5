using System.Numerics;

namespace Engine;

/// <summary>
/// A window into a world with units of its own, seen by a camera. The positions of its children are places in that world;
/// what they draw is measured in it too, unless it stands in a <see cref="WorldArt"/>.
/// </summary>
public class WorldView : Node
{
    /// <summary>The battlefield.</summary>
    public static readonly Vector2 Battlefield = new(16, 6.4f);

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
        Collect(this, FromWorld(worldPoint), found);
        found.Reverse();
    }

    protected override Matrix3x2 ChildSpace =>
        Matrix3x2.CreateTranslation(-camera) * Matrix3x2.CreateScale(Zoom) * Matrix3x2.CreateTranslation(Bounds.Center);

    protected override Vector2 ChildArea => Vector2.Zero;

    protected override Vector2 MeasureContent(float width) => Vector2.Zero;

    static void Collect(Node node, Vector2 canvasPoint, List<Outline> found)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (!child.IsActive || !child.IsVisible)
                continue;
            if (child is Outline outline && outline.Contains(canvasPoint))
                found.Add(outline);
            Collect(child, canvasPoint, found);
        }
    }
}
