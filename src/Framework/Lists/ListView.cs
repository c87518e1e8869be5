namespace Brindlefog.Framework;

/// <summary>
/// Adds one entry for each item to its parent, such as a row, a column or a grid. The entries take the list's place among the children,
/// and are reused by the next <see cref="Setup"/>.
/// <code>
/// new Column(gap: 12) { new Title(), (quests = new ListView&lt;QuestUI, QuestUI.VM&gt;(() => new())) }
/// quests.Setup(vm.Quests);
/// </code>
/// </summary>
public sealed class ListView<TEntry, T>(Func<TEntry> create) : Behaviour where TEntry : Node, IDynamicScrollListEntry<T>
{
    readonly List<TEntry> entries = [];

    /// <summary>In the order of the items.</summary>
    public IReadOnlyList<TEntry> Entries => entries;

    public int Count => entries.Count;

    public void Setup(IEnumerable<T>? items)
    {
        var newItems = items?.ToArray() ?? [];

        // Remove the first entries, because the first items are usually those that are done. The others keep their entries.
        entries.RemoveAll(entry => entry.IsDestroyed);
        for (var surplus = entries.Count - newItems.Length; surplus > 0; surplus--)
        {
            entries[0].Destroy();
            entries.RemoveAt(0);
        }
        while (entries.Count < newItems.Length)
        {
            var entry = create();
            entries.Add(entry);
            Target.Add(entry);
        }
        var first = SiblingIndex + 1;
        for (var i = 0; i < newItems.Length; i++)
        {
            entries[i].SiblingIndex = first + i;
            entries[i].Setup(newItems[i]);
        }
    }

    /// <summary>Scrolls to the first entry that fits.</summary>
    /// <returns>Whether there is one.</returns>
    public bool FocusIndex(Predicate<TEntry> fits)
    {
        if (entries.Find(fits) is not { } entry)
            return false;
        FindAncestor<ScrollArea>()?.ScrollTo(entry);
        return true;
    }
}
