namespace Brindlefog.Framework;

/// <summary>A list that others may watch but not change.</summary>
public interface IReadOnlyObservableList<T> : IReadOnlyList<T>
{
    /// <summary>An item, and where it stands now.</summary>
    event Action<T, int>? OnAdded;

    event Action<T>? OnRemoved;

    /// <summary>An item, and where it stands from now on.</summary>
    event Action<T, int>? OnMoved;
}
