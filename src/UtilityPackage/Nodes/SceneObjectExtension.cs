namespace Brindlefog.Utilities;

public static class SceneObjectExtension
{
    /// <summary>Sets the drawing order of a node and of all its descendants.</summary>
    public static void SetLayerRecursively(this Node? node, int zIndex)
    {
        if (!node.Exists())
            return;
        node.ZIndex = zIndex;
        for (var i = 0; i < node.Children.Count; i++)
            node.Children[i].SetLayerRecursively(zIndex);
    }
}
