namespace Brindlefog.Framework;

/// <summary>
/// Reuses short-lived nodes, such as numbers that fly up, instead of creating and destroying them. Deactivating a node frees it for reuse;
/// never destroy one.
/// </summary>
/// <param name="initialPoolSize">How many are created in advance, one per frame.</param>
public sealed class ObjectPool<T>(Func<T> create, int initialPoolSize = 10) : Node where T : Node
{
    /// <summary>How many are in use; 0 while the pool itself is inactive.</summary>
    public int Count => Children.Count(node => node.IsActiveInTree);

    public T GetPooledObject()
    {
        if (FindFree() is not { } node)
            Add(node = create());
        node.Active = true;
        return node;
    }

    public void ReturnObjectToPool(T node) => node.Active = false;

    public void ResetObjectPool()
    {
        for (var i = 0; i < Children.Count; i++)
            Children[i].Active = false;
    }

    protected override void OnUpdate()
    {
        if (Children.Count >= initialPoolSize)
            return;
        var node = create();
        node.Active = false;
        Add(node);
    }

    T? FindFree()
    {
        for (var i = 0; i < Children.Count; i++)
            if (!Children[i].Active)
                return (T)Children[i];
        return null;
    }
}
