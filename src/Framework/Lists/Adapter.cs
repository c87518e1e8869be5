namespace Brindlefog.Framework;

/// <summary>
/// Keeps one view for each item of a list that may change: for the tabs of a bar, for the effects that hover over a minion.
/// Equal items share one.
/// </summary>
/// <param name="onCreateAction">Puts the view of an item where its place in the list wants it, also when the item has moved.</param>
public sealed class Adapter<TVm, TV>(
    IReadOnlyObservableList<TVm> dataSource,
    Func<TVm, TV> viewFactory,
    Action<TVm, TV, int> onCreateAction,
    Action<TVm, TV> onDestroyAction) where TVm : notnull
{
    readonly Dictionary<TVm, TV> views = [];

    /// <summary>Follows the list from now on. What stands in it already comes with <see cref="Initialize"/>.</summary>
    public void Attach()
    {
        Detach();
        dataSource.OnAdded += Show;
        dataSource.OnMoved += Show;
        dataSource.OnRemoved += Drop;
    }

    /// <summary>The views stay.</summary>
    public void Detach()
    {
        dataSource.OnAdded -= Show;
        dataSource.OnMoved -= Show;
        dataSource.OnRemoved -= Drop;
    }

    /// <summary>Makes the views of the whole list anew.</summary>
    public void Initialize()
    {
        Clear();
        foreach (var item in dataSource.ToArray())
            Show(item, views.Count);
    }

    public void Clear()
    {
        foreach (var item in views.Keys.ToArray())
            Drop(item);
    }

    void Show(TVm item, int index)
    {
        if (!views.TryGetValue(item, out var view))
            views[item] = view = viewFactory(item);
        onCreateAction(item, view, index);
    }

    void Drop(TVm item)
    {
        if (views.Remove(item, out var view))
            onDestroyAction(item, view);
    }
}
