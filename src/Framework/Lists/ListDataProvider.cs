namespace Brindlefog.Framework;

/// <summary>
/// Elements that are already loaded. The list isn't copied, so call <see cref="TriggerDataChangedEvent"/> after changing it.
/// </summary>
public sealed class ListDataProvider<T>(IReadOnlyList<T> data) : IListDataProvider<T>
{
    public event Action? DataHasChanged;

    /// <exception cref="ArgumentOutOfRangeException">The list has no such element.</exception>
    public Task<T?> Get(int index) => Task.FromResult<T?>(data[index]);

    public Task<int> GetTotalElementCount() => Task.FromResult(data.Count);

    public void TriggerDataChangedEvent() => DataHasChanged?.Invoke();
}
