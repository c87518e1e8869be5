using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// A cache for what was used lately. When the young half is full it becomes the old one, and the items that are still in the previous old
/// half are dropped, but not disposed.
/// </summary>
/// <param name="weigh">How much of the capacity an item takes; 1 by default.</param>
public sealed class BoundedCache<TKey, TValue>(int capacity, Func<TKey, int>? weigh = null) where TKey : notnull
{
    readonly Lock gate = new();
    Dictionary<TKey, TValue> young = [];
    Dictionary<TKey, TValue> old = [];
    int weight;

    public TValue Get(TKey key, Func<TKey, TValue> create)
    {
        if (TryFind(key, out var found))
            return found;
        var value = create(key);
        lock (gate)
            Keep(key, value);
        return value;
    }

    public void Clear()
    {
        lock (gate)
        {
            young.Clear();
            old.Clear();
            weight = 0;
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
            Keep(key, value);
            return true;
        }
    }

    void Keep(TKey key, TValue value)
    {
        if (weight >= capacity / 2)
        {
            (young, old) = (old, young);
            young.Clear();
            weight = 0;
        }
        if (!young.ContainsKey(key))
            weight += weigh?.Invoke(key) ?? 1;
        young[key] = value;
    }
}
