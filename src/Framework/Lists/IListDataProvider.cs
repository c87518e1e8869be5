namespace Brindlefog.Framework;

/// <summary>The source of a long list. Elements are requested one by one and may take a while to load.</summary>
public interface IListDataProvider<T>
{
    /// <summary>Raised when any element may have changed. Request them all again.</summary>
    event Action? DataHasChanged;

    /// <summary>The element, or the default if there is none.</summary>
    Task<T?> Get(int index);

    Task<int> GetTotalElementCount();
}
