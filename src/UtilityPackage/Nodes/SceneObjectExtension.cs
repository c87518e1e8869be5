namespace Brindlefog.Utilities;

public static class SceneObjectExtension
{
    /// <summary>Puts a node and all below it into one layer of the picture.</summary>
    public static void SetLayerRecursively(this Node? obj, int newLayer)
    {
        if (!obj.Exists())
            return;
        obj.Order = newLayer;
        for (var i = 0; i < obj.Children.Count; i++)
            obj.Children[i].SetLayerRecursively(newLayer);
    }
}
