namespace Brindlefog.Framework;

/// <summary>
/// Keeps short-lived things, so that they are switched on and off instead of being made and destroyed: a part that falls off
/// a minion, a number that flies up. Give them back and never destroy them.
/// </summary>
/// <param name="create">Makes one more when all are in use.</param>
/// <param name="initialPoolSize">So many are made ahead, one in a frame.</param>
public sealed class ObjectPool<T>(Func<T> create, int initialPoolSize = 10) : Node where T : Node
{
    readonly Stack<T> free = new();

    /// <summary>How many are in use.</summary>
    public int Count => Children.Count - free.Count;

    public T GetPooledObject()
    {
        if (!free.TryPop(out var thing))
            Add(thing = create());
        thing.Active = true;
        return thing;
    }

    public void ReturnObjectToPool(T thing)
    {
        if (!thing.Active || thing.Parent != this)
            return;
        thing.Active = false;
        free.Push(thing);
    }

    public void ResetObjectPool()
    {
        for (var i = 0; i < Children.Count; i++)
            ReturnObjectToPool((T)Children[i]);
    }

    protected override void OnUpdate()
    {
        if (Children.Count >= initialPoolSize)
            return;
        var thing = create();
        thing.Active = false;
        Add(thing);
        free.Push(thing);
    }
}
