namespace Brindlefog.Framework;

/// <summary>
/// A <see cref="ListView{TEntry, T}"/> with several kinds of entries. An entry is only reused for an item of the same kind.
/// <code>
/// new YetAnotherListView&lt;Line&gt;(line => line.IsOwn ? NewOwnLine : NewLine)
/// </code>
/// </summary>
/// <param name="choose">Returns the function that creates the entry of an item. Items with the same function are of the same kind.</param>
public sealed class YetAnotherListView<T>(Func<T, Func<IDynamicScrollListEntry<T>>> choose) : Behaviour
{
    Dictionary<Delegate, Stack<Node>> used = [];

    public void Setup(IEnumerable<T>? items)
    {
        var free = used;
        used = [];
        var index = SiblingIndex;
        foreach (var item in items ?? [])
        {
            var create = choose(item);
            if (free.GetValueOrDefault(create) is not { } pool || !pool.TryPop(out var entry))
                Target.Add(entry = (Node)create());
            if (!used.TryGetValue(create, out var same))
                used[create] = same = [];
            same.Push(entry);
            entry.SiblingIndex = ++index;
            ((IDynamicScrollListEntry<T>)entry).Setup(item);
        }
        foreach (var entry in free.Values.SelectMany(pool => pool))
            entry.Destroy();
    }
}
