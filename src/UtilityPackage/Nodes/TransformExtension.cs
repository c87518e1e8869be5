namespace Brindlefog.Utilities;

public static class TransformExtension
{
    public static bool ContainsChild(this Node node, Node child) => node.Children.Contains(child);

    /// <summary>Counts by <see cref="Node.Active"/>, so the children count even if the node itself is inactive.</summary>
    public static int ActiveChildCount(this Node node) => node.Children.Count(child => child.Active);
}
