using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// A thread-safe cache for what was used recently. When the young half is full it becomes the old one, and the items that are still in the
/// previous old half are dropped, but not disposed.
/// </summary>
/// <param name="weigh">How much of the capacity an item takes; 1 by default. This may change while the item is loading.</param>
public sealed class BoundedCache<TKey, TValue>(int capacity, Func<TValue, long>? weigh = null) where TKey : notnull
{
    readonly Lock gate = new();
    Dictionary<TKey, TValue> young = [];
    Dictionary<TKey, TValue> old = [];

    /// <param name="create">Called without a lock, so that two threads may both create a value for the same key.</param>
    public TValue Get(TKey key, Func<TKey, TValue> create)
    {
        if (TryFind(key, out var cached))
            return cached;
        var value = create(key);
        lock (gate)
            Store(key, value);
        return value;
    }

    public void Clear()
    {
        lock (gate)
        {
            young.Clear();
            old.Clear();
        }
    }

    bool TryFind(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        lock (gate)
        {
            if (young.TryGetValue(key, out value))
                return true;
            if (!old.TryGetValue(key, out value))
                return false;
            Store(key, value);
            return true;
        }
    }

    void Store(TKey key, TValue value)
    {
        if ((weigh is null ? young.Count : young.Values.Sum(weigh)) >= capacity / 2)
        {
            (young, old) = (old, young);
            young.Clear();
        }
        young[key] = value;
    }
}
