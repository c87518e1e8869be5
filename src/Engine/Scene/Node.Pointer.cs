namespace Engine;

public partial class Node
{
    PointerHandlers? pointer;

    /// <summary>The handlers of this node. Reading this property is enough to make the node take the pointer.</summary>
    public PointerHandlers Pointer => pointer ??= new();

    /// <summary>Keeps the pointer from what lies behind, even without handlers: for a popup, or the dark around it.</summary>
    public bool BlocksPointer { get; set; }

    /// <summary>Whether the pointer ignores this node and its descendants: a picture being dragged, a screen that is closing.</summary>
    public bool IgnoresPointer { get; set; }

    internal PointerHandlers? PointerIfAny => pointer;

    /// <summary>Whether the pointer can reach it, unless another node covers it.</summary>
    internal bool IsReachable
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (node.IgnoresPointer || !node.isVisible)
                    return false;
            return IsActiveInTree;
        }
    }

    /// <summary>Finds the topmost node that takes the pointer. Only <paramref name="start"/> may have an <see cref="ZIndex"/>.</summary>
    internal Node? HitTest(Vector2 point, Node? start, Func<Node, bool>? isMeant = null)
    {
        if (!active || !isVisible || IgnoresPointer || IsDestroyed || (order is not null && this != start))
            return null;
        if (!clipsChildren || Contains(point))
        {
            for (var i = children.Count - 1; i >= 0; i--)
                if (children[i].HitTest(point, start, isMeant) is { } found)
                    return found;
        }
        return (pointer is not null || BlocksPointer) && Contains(point) && (isMeant is null || isMeant(this)) ? this : null;
    }

    /// <summary>Adds the nearest nodes with an <see cref="ZIndex"/>, in drawing order.</summary>
    internal void CollectLayers(List<Node> found)
    {
        if (!active || !isVisible || IgnoresPointer || IsDestroyed)
            return;
        if (order is null)
            CollectChildLayers(found);
        else
            found.Add(this);
    }

    internal void CollectChildLayers(List<Node> found)
    {
        for (var i = 0; i < children.Count; i++)
            children[i].CollectLayers(found);
    }
}
