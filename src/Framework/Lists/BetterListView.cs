namespace Brindlefog.Framework;

/// <summary>A <see cref="ListView{TEntry, T}"/> that is set up once and then follows the changes of its list.</summary>
public sealed class BetterListView<TEntry, T>(Func<TEntry> create) : Behaviour
    where TEntry : Node, IDynamicScrollListEntry<T>
    where T : notnull
{
    readonly List<TEntry> entries = [];
    Adapter<T, TEntry>? adapter;

    /// <summary>In the order of the items.</summary>
    public IReadOnlyList<TEntry> Entries => entries;

    /// <summary>Shows this list from now on; null for none.</summary>
    public void Setup(IReadOnlyObservableList<T>? items)
    {
        adapter?.Detach();
        adapter?.Clear();
        adapter = items is null ? null : new(items, _ => create(), Show, Remove);
        adapter?.Attach();
        adapter?.Initialize();
    }

    // Unsubscribes at once, because a destroyed node leaves the tree only at the end of the frame.
    protected override void OnCreated() => Lifetime.Register(() => adapter?.Detach());

    void Show(T item, TEntry entry, int index)
    {
        if (!entries.Remove(entry))
            Target.Add(entry);
        entries.Insert(Math.Min(index, entries.Count), entry);

        // Move all of them, because entries that were destroyed in this frame are still between the others.
        var first = SiblingIndex + 1;
        for (var i = 0; i < entries.Count; i++)
            entries[i].SiblingIndex = first + i;
        entry.Setup(item);
    }

    void Remove(T item, TEntry entry)
    {
        entries.Remove(entry);
        entry.Destroy();
    }
}
