namespace Brindlefog.Framework;

/// <summary>Where a long list gets its elements from, one at a time and perhaps after a while.</summary>
public interface IListDataProvider<T>
{
    /// <summary>Everything may be different now: ask again.</summary>
    event Action? DataHasChanged;

    /// <summary>The element, or nothing where there is none.</summary>
    Task<T?> Get(int index);

    Task<int> GetTotalElementCount();
}
