namespace Brindlefog.Framework;

/// <summary>
/// A screen on which everything has a fixed position, measured from the upper left corner. It is centred in the window, and scaled down if
/// the window is too narrow.
/// <code>
/// new FixedLayout(width: 1200) { Children = [new Panel { Size = new(800, 500) }.At(560, 300)] }
/// </code>
/// </summary>
public sealed class FixedLayout : Node
{
    /// <param name="width">Width of the middle part that must always be visible.</param>
    public FixedLayout(float width)
    {
        MinVisibleWidth = width;
        this.Fill();
    }

    public static readonly Vector2 DesignSize = new(1920, 1080);

    /// <summary>Width of the middle part that must always be visible.</summary>
    public float MinVisibleWidth
    {
        get;
        set
        {
            field = value;
            InvalidateChildTransforms();
        }
    }

    protected override Vector2 ChildAnchorSize => DesignSize;

    protected override Matrix3x2 ChildTransform
    {
        get
        {
            var scale = MathF.Min(1, Size.X / MinVisibleWidth);
            return Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Bounds.Center);
        }
    }

    protected override Vector2 MeasureContent(float width) => DesignSize;
}

public static class FixedLayoutExtensions
{
    /// <summary>Places a node this far from the left and the upper edge of its parent.</summary>
    public static T At<T>(this T node, float left, float top) where T : Node
    {
        node.PinnedTo = Anchors.TopLeft;
        node.Position = new(left, -top);
        return node;
    }
}
