using System.Collections.ObjectModel;

namespace Brindlefog.Framework;

/// <summary>
/// A list that raises an event for each item that is added, moved or removed, but not when it is cleared or an item is replaced.
/// </summary>
public class ObservableList<T> : Collection<T>, IReadOnlyObservableList<T>
{
    bool isSilent;

    public ObservableList() { }

    public ObservableList(IEnumerable<T> items) : base([.. items]) { }

    public event Action<T, int>? OnAdded;

    public event Action<T>? OnRemoved;

    public event Action<T, int>? OnMoved;

    public void AddRange(IEnumerable<T> items)
    {
        foreach (var item in items)
            Add(item);
    }

    /// <summary>Removes the first equal item for each of these. Don't pass a lazy query over this list.</summary>
    public void RemoveRange(IEnumerable<T> items)
    {
        foreach (var item in items)
            Remove(item);
    }

    public void Move(int oldIndex, int newIndex)
    {
        var item = this[oldIndex];
        isSilent = true;
        RemoveAt(oldIndex);
        Insert(newIndex, item);
        isSilent = false;
        OnMoved?.Invoke(item, newIndex);
    }

    protected override void InsertItem(int index, T item)
    {
        base.InsertItem(index, item);
        if (!isSilent)
            OnAdded?.Invoke(item, index);
    }

    protected override void RemoveItem(int index)
    {
        var item = this[index];
        base.RemoveItem(index);
        if (!isSilent)
            OnRemoved?.Invoke(item);
    }
}
