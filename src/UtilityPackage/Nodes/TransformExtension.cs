namespace Brindlefog.Utilities;

public static class TransformExtension
{
    public static bool ContainsChild(this Node transform, Node child) => transform.Children.Contains(child);

    /// <summary>Children that are switched on by themselves.</summary>
    public static int ActiveChildCount(this Node transform) => transform.Children.Count(child => child.Active);
}
