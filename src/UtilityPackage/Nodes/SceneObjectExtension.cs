namespace Brindlefog.Utilities;

public static class SceneObjectExtension
{
    /// <summary>Sets the drawing order of a node and of all its descendants.</summary>
    public static void SetLayerRecursively(this Node? obj, int newLayer)
    {
        if (!obj.Exists())
            return;
        obj.ZIndex = newLayer;
        for (var i = 0; i < obj.Children.Count; i++)
            obj.Children[i].SetLayerRecursively(newLayer);
    }
}
