namespace Brindlefog.Framework;

/// <summary>
/// A <see cref="ListView{TEntry, T}"/> that is set up once and then follows a list by itself: an entry comes with its item,
/// moves with it and goes with it.
/// </summary>
/// <param name="create">Makes an entry, and hands it what it needs of its screen.</param>
public sealed class BetterListView<TEntry, T>(Func<TEntry> create) : Behaviour
    where TEntry : Node, IDynamicScrollListEntry<T>
    where T : notnull
{
    readonly List<TEntry> entries = [];
    Adapter<T, TEntry>? adapter;

    /// <summary>In the order of the items.</summary>
    public IReadOnlyList<TEntry> Entries => entries;

    /// <summary>Shows this list from now on, or none.</summary>
    public void Setup(IReadOnlyObservableList<T>? items)
    {
        adapter?.Detach();
        adapter?.Clear();
        adapter = items is null ? null : new(items, _ => create(), Show, Drop);
        adapter?.Attach();
        adapter?.Initialize();
    }

    // At once, while its end is only carried out after the frame.
    protected override void OnCreated() => Lifetime.Register(() => adapter?.Detach());

    void Show(T item, TEntry entry, int index)
    {
        if (!entries.Remove(entry))
            Target.Add(entry);
        entries.Insert(Math.Min(index, entries.Count), entry);

        // All of them: an entry that went in this frame still stands between the others.
        var first = SiblingIndex + 1;
        for (var i = 0; i < entries.Count; i++)
            entries[i].SiblingIndex = first + i;
        entry.Setup(item);
    }

    void Drop(T item, TEntry entry)
    {
        entries.Remove(entry);
        entry.Destroy();
    }
}
