namespace Brindlefog.Framework;

/// <summary>
/// Loads the elements of a list from a server in batches. It caches them, and loads the next ones ahead in the direction in which the
/// player scrolls.
/// </summary>
/// <param name="batchSize">Elements per request.</param>
/// <param name="cacheLifeTime">Seconds until the cache is cleared; 0 or less for never.</param>
/// <param name="pufferSize">Batches to load ahead.</param>
public abstract class CachedBatchedDataProvider<T>(int batchSize, float cacheLifeTime, int pufferSize) : IListDataProvider<T>
{
    readonly List<CachedBatch<T>> cachedBatches = [];
    readonly Dictionary<int, Task<CachedBatch<T>>> loading = [];

    /// <summary>Counts how often the cache was cleared. Responses to earlier requests are discarded.</summary>
    int generation;
    int cachedTotalAmount;
    int previousIndex;
    double clearedAt;
    bool isInit;
    bool mustClearAgain;
    Task? clearing;

    public event Action? DataHasChanged;

    public async Task<T?> Get(int index)
    {
        while (true)
        {
            if (!isInit || clearing is not null)
                await (clearing ?? ClearCacheAsync());
            if (!IsIndexPossible(index))
            {
                if (cachedTotalAmount > 0)
                    return default;
                await GetTotalElementCount();
                if (!IsIndexPossible(index))
                    return default;
                // The list was empty and now has elements. This also raises DataHasChanged.
                await ClearCacheAsync();
            }

            var requestGeneration = generation;
            var batch = await GetBatchThatContainsItemIndex(index);
            if (requestGeneration != generation)
                continue;
            CacheMoreBatchesInDirection(index).Forget();
            previousIndex = index;
            return batch.GetElementAtIndex(index);
        }
    }

    /// <summary>The number of elements. A number of 0 is never cached.</summary>
    public async Task<int> GetTotalElementCount()
    {
        while (cachedTotalAmount <= 0)
        {
            var requestGeneration = generation;
            var count = await getTotalElementCount();
            if (requestGeneration != generation)
                continue;
            cachedTotalAmount = count;
            return count;
        }
        return cachedTotalAmount;
    }

    public void ClearCache() => ClearCacheAsync().Forget();

    /// <summary>
    /// Clears the cache, requests the number of elements again and then raises <see cref="DataHasChanged"/>. A call while this runs makes
    /// it start over.
    /// </summary>
    public Task ClearCacheAsync()
    {
        if (clearing is not null)
        {
            mustClearAgain = true;
            return clearing;
        }
        var task = Clear();
        // A task that is already completed has reset this field before.
        if (!task.IsCompleted)
            clearing = task;
        return task;
    }

    public void TriggerDataChangedEvent() => DataHasChanged?.Invoke();

    /// <summary>Loads elements from an index on, at most this many.</summary>
    protected abstract Task<IReadOnlyList<T>> DownloadData(int startIndex, int amount);

    /// <summary>Requests the number of elements from the server. <see cref="GetTotalElementCount"/> caches it.</summary>
    protected abstract Task<int> getTotalElementCount();

    /// <summary>Releases an element that leaves the cache.</summary>
    protected abstract void OnDispose(T element);

    async Task Clear()
    {
        try
        {
            do
            {
                mustClearAgain = false;
                generation++;
                foreach (var batch in cachedBatches)
                    Release(batch.Data);
                cachedBatches.Clear();
                loading.Clear();
                cachedTotalAmount = 0;
                clearedAt = MainLoop.Current.RealTime;
                try
                {
                    await GetTotalElementCount();
                }
                catch when (mustClearAgain)
                {
                    // The next round requests the number again.
                }
            }
            while (mustClearAgain);
            isInit = true;
        }
        finally
        {
            clearing = null;
        }
        TriggerDataChangedEvent();
    }

    async Task<CachedBatch<T>> GetBatchThatContainsItemIndex(int index)
    {
        if (cacheLifeTime > 0 && MainLoop.Current.RealTime - clearedAt >= cacheLifeTime)
            await ClearCacheAsync();
        foreach (var batch in cachedBatches)
            if (batch.Contains(index))
                return batch;

        var startIndex = index / batchSize * batchSize;
        if (loading.TryGetValue(startIndex, out var running))
            return await running;
        var task = DownloadBatch(startIndex);
        // A task that is already completed has removed its entry before.
        if (!task.IsCompleted)
            loading[startIndex] = task;
        return await task;
    }

    async Task<CachedBatch<T>> DownloadBatch(int startIndex)
    {
        var requestGeneration = generation;
        var amount = Math.Min(batchSize, cachedTotalAmount - startIndex);
        // The list has become shorter since this batch was requested.
        if (amount <= 0)
            return new(startIndex, []);
        IReadOnlyList<T> data;
        try
        {
            data = await DownloadData(startIndex, amount);
        }
        finally
        {
            if (requestGeneration == generation)
                loading.Remove(startIndex);
        }

        var batch = new CachedBatch<T>(startIndex, data);
        if (requestGeneration != generation)
        {
            Release(data);
            return batch;
        }
        if (data.Count > 0)
            cachedBatches.Add(batch);
        if (data.Count < amount)
            await CorrectTotalAmount(startIndex, data.Count);
        return batch;
    }

    /// <summary>
    /// Fewer elements arrived than requested. If there are some, the list ends after them. If there are none, the request may have failed,
    /// so only a new count from the server changes anything.
    /// </summary>
    async Task CorrectTotalAmount(int startIndex, int received)
    {
        var requestGeneration = generation;
        var count = received > 0 ? startIndex + received : await getTotalElementCount();
        if (requestGeneration != generation || count <= 0 || count == cachedTotalAmount)
            return;
        cachedTotalAmount = count;
        TriggerDataChangedEvent();
    }

    async Task CacheMoreBatchesInDirection(int index)
    {
        var step = index > previousIndex ? batchSize : -batchSize;
        var count = cachedTotalAmount;
        for (var i = 1; i <= pufferSize; i++)
        {
            var prefetchIndex = index + step * i;
            if (prefetchIndex >= 0 && prefetchIndex < count)
                await GetBatchThatContainsItemIndex(prefetchIndex);
        }
    }

    bool IsIndexPossible(int index) => index >= 0 && index < cachedTotalAmount;

    void Release(IReadOnlyList<T> elements)
    {
        foreach (var element in elements)
            OnDispose(element);
    }
}
