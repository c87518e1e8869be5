namespace Brindlefog.Framework;

/// <summary>Keeps one view for each item of a list that may change. Equal items share a view.</summary>
/// <param name="onCreateAction">Places the view of an item at the item's index. Also called when the item has moved.</param>
public sealed class Adapter<TVm, TV>(
    IReadOnlyObservableList<TVm> dataSource,
    Func<TVm, TV> viewFactory,
    Action<TVm, TV, int> onCreateAction,
    Action<TVm, TV> onDestroyAction) where TVm : notnull
{
    readonly Dictionary<TVm, TV> views = [];

    /// <summary>Follows the changes of the list from now on. For the items that it already has, call <see cref="Initialize"/>.</summary>
    public void Attach()
    {
        Detach();
        dataSource.OnAdded += Show;
        dataSource.OnMoved += Show;
        dataSource.OnRemoved += Remove;
    }

    /// <summary>Stops following the list. The views stay.</summary>
    public void Detach()
    {
        dataSource.OnAdded -= Show;
        dataSource.OnMoved -= Show;
        dataSource.OnRemoved -= Remove;
    }

    /// <summary>Creates all views again.</summary>
    public void Initialize()
    {
        Clear();
        foreach (var item in dataSource.ToArray())
            Show(item, views.Count);
    }

    public void Clear()
    {
        foreach (var item in views.Keys.ToArray())
            Remove(item);
    }

    void Show(TVm item, int index)
    {
        if (!views.TryGetValue(item, out var view))
            views[item] = view = viewFactory(item);
        onCreateAction(item, view, index);
    }

    void Remove(TVm item)
    {
        if (views.Remove(item, out var view))
            onDestroyAction(item, view);
    }
}
