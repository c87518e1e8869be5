namespace Brindlefog.Framework;

/// <summary>
/// Keeps short-lived things, so that they are switched on and off instead of being made and destroyed: a part that falls off
/// a minion, a number that flies up. What is switched off, by anybody, is free; never destroy it.
/// </summary>
/// <param name="create">Makes one more when all are in use.</param>
/// <param name="initialPoolSize">So many are made ahead, one in a frame.</param>
public sealed class ObjectPool<T>(Func<T> create, int initialPoolSize = 10) : Node where T : Node
{
    /// <summary>How many are in use; none while the pool itself is switched off.</summary>
    public int Count => Children.Count(thing => thing.IsActive);

    public T GetPooledObject()
    {
        if (FindFree() is not { } thing)
            Add(thing = create());
        thing.Active = true;
        return thing;
    }

    public void ReturnObjectToPool(T thing) => thing.Active = false;

    public void ResetObjectPool()
    {
        for (var i = 0; i < Children.Count; i++)
            Children[i].Active = false;
    }

    protected override void OnUpdate()
    {
        if (Children.Count >= initialPoolSize)
            return;
        var thing = create();
        thing.Active = false;
        Add(thing);
    }

    T? FindFree()
    {
        for (var i = 0; i < Children.Count; i++)
            if (!Children[i].Active)
                return (T)Children[i];
        return null;
    }
}
