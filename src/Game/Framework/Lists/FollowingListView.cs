using Engine.Scene;

namespace Brindlefog.Framework.Lists;

/// <summary>
/// A <see cref="ListView{TEntry, T}"/> that is set up once and then follows a list by itself: an entry comes with its item,
/// moves with it and goes with it.
/// </summary>
/// <param name="create">Makes an entry, and hands it what it needs of its screen.</param>
public sealed class FollowingListView<TEntry, T>(Func<TEntry> create) : Behaviour where TEntry : Node, IListEntry<T>
{
    readonly List<(T Item, TEntry Entry)> entries = [];
    IReadOnlyObservableList<T>? followed;

    public IEnumerable<TEntry> Entries => entries.Select(pair => pair.Entry);

    /// <summary>Shows this list from now on, or none.</summary>
    public void Follow(IReadOnlyObservableList<T>? items)
    {
        Leave();
        foreach (var (_, entry) in entries)
            entry.Destroy();
        entries.Clear();
        followed = items;
        if (items is null)
            return;
        foreach (var item in items)
            Show(item, entries.Count);
        items.OnAdded += Show;
        items.OnMoved += Move;
        items.OnRemoved += Drop;
    }

    protected override void OnDestroyed() => Leave();

    void Leave()
    {
        if (followed is null)
            return;
        followed.OnAdded -= Show;
        followed.OnMoved -= Move;
        followed.OnRemoved -= Drop;
        followed = null;
    }

    void Show(T item, int index)
    {
        // Its end is only carried out after this frame.
        if (IsDestroyed)
            return;
        var entry = create();
        entries.Insert(index, (item, entry));
        Target.Insert(SiblingIndex + 1 + index, entry);
        entry.Setup(item);
    }

    void Move(T item, int index)
    {
        var moved = Take(item);
        entries.Insert(index, moved);
        moved.Entry.SiblingIndex = SiblingIndex + 1 + index;
    }

    void Drop(T item) => Take(item).Entry.Destroy();

    (T Item, TEntry Entry) Take(T item)
    {
        var index = entries.FindIndex(pair => EqualityComparer<T>.Default.Equals(pair.Item, item));
        var taken = entries[index];
        entries.RemoveAt(index);
        return taken;
    }
}
