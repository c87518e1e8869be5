namespace Brindlefog.Framework;

public interface IReadOnlyObservableList<T> : IReadOnlyList<T>
{
    /// <summary>Passes the item and its index.</summary>
    event Action<T, int>? OnAdded;

    event Action<T>? OnRemoved;

    /// <summary>Passes the item and its new index.</summary>
    event Action<T, int>? OnMoved;
}
