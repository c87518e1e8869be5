namespace Brindlefog.Framework;

/// <summary>
/// A <see cref="ListView{TEntry, T}"/> with several kinds of entries. An entry is only reused for an item of the same kind.
/// <code>
/// new YetAnotherListView&lt;Line&gt;(line => line.IsOwn ? NewOwnLine : NewLine)
/// </code>
/// </summary>
/// <param name="chooseFactory">Returns the function that creates an item's entry. Items with the same function are of one kind.</param>
public sealed class YetAnotherListView<T>(Func<T, Func<IDynamicScrollListEntry<T>>> chooseFactory) : Behaviour
{
    Dictionary<Delegate, Stack<Node>> used = [];

    public void Setup(IEnumerable<T>? items)
    {
        var free = used;
        used = [];
        var index = SiblingIndex;
        foreach (var item in items ?? [])
        {
            var create = chooseFactory(item);
            if (free.GetValueOrDefault(create) is not { } pool || !pool.TryPop(out var entry))
                Target.Add(entry = (Node)create());
            if (!used.TryGetValue(create, out var sameKind))
                used[create] = sameKind = [];
            sameKind.Push(entry);
            entry.SiblingIndex = ++index;
            ((IDynamicScrollListEntry<T>)entry).Setup(item);
        }
        foreach (var entry in free.Values.SelectMany(pool => pool))
            entry.Destroy();
    }
}
