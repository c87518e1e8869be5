namespace Engine;

public partial class Node
{
    PointerHandlers? pointer;

    /// <summary>The handlers of this node. Reading this property is enough to make the node take the pointer.</summary>
    public PointerHandlers Pointer => pointer ??= new();

    /// <summary>Keeps the pointer from what lies behind, even without handlers: for a popup, or the backdrop around it.</summary>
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

    /// <summary>Finds the topmost node that takes the pointer. Skips nodes with a <see cref="ZIndex"/>, except <paramref name="start"/>.</summary>
    internal Node? HitTest(Vector2 point, Node? start, Func<Node, bool>? filter = null)
    {
        if (!active || !isVisible || IgnoresPointer || IsDestroyed || (zIndex is not null && this != start))
            return null;
        if (!clipsChildren || Contains(point))
        {
            for (var i = children.Count - 1; i >= 0; i--)
                if (children[i].HitTest(point, start, filter) is { } match)
                    return match;
        }
        return (pointer is not null || BlocksPointer) && Contains(point) && (filter is null || filter(this)) ? this : null;
    }

    /// <summary>Adds the nodes with a <see cref="ZIndex"/> in the order of the tree, without those inside of another such node.</summary>
    internal void CollectLayers(List<Node> layers)
    {
        if (!active || !isVisible || IgnoresPointer || IsDestroyed)
            return;
        if (zIndex is null)
            CollectChildLayers(layers);
        else
            layers.Add(this);
    }

    internal void CollectChildLayers(List<Node> layers)
    {
        for (var i = 0; i < children.Count; i++)
            children[i].CollectLayers(layers);
    }
}
