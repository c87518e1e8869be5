namespace Engine;

public partial class Node
{
    PointerHandlers? pointer;

    /// <summary>What happens when the pointer does something here. A node that was asked for it takes the pointer.</summary>
    public PointerHandlers Pointer => pointer ??= new();

    /// <summary>Whether the pointer stops here although nothing happens: the panel of a popup, the dark around it.</summary>
    public bool BlocksPointer { get; set; }

    /// <summary>Whether the pointer passes this node and all below it: a picture dragged along, a screen that is leaving.</summary>
    public bool LetsPointerThrough { get; set; }

    internal PointerHandlers? PointerIfAny => pointer;

    /// <summary>Whether the pointer can reach it: it is shown, and nobody above lets the pointer through.</summary>
    internal bool IsReachable
    {
        get
        {
            for (var node = this; node is not null; node = node.Parent)
                if (node.LetsPointerThrough || !node.isVisible)
                    return false;
            return IsActive;
        }
    }

    /// <summary>The topmost node below a canvas point that takes the pointer; of certain ones, if only those are meant.</summary>
    internal Node? FindUnder(Vector2 point, Node? start, Func<Node, bool>? isMeant = null)
    {
        if (!active || !isVisible || LetsPointerThrough || IsDestroyed || (order is not null && this != start))
            return null;
        if (!clipsChildren || Contains(point))
        {
            for (var i = children.Count - 1; i >= 0; i--)
                if (children[i].FindUnder(point, start, isMeant) is { } found)
                    return found;
        }
        return (pointer is not null || BlocksPointer) && Contains(point) && (isMeant is null || isMeant(this)) ? this : null;
    }

    /// <summary>The nearest nodes with an order of their own, in the order in which they are met while drawing.</summary>
    internal void CollectLayers(List<Node> found)
    {
        if (!active || !isVisible || LetsPointerThrough || IsDestroyed)
            return;
        if (order is null)
            CollectLayersBelow(found);
        else
            found.Add(this);
    }

    internal void CollectLayersBelow(List<Node> found)
    {
        for (var i = 0; i < children.Count; i++)
            children[i].CollectLayers(found);
    }
}
