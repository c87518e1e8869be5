/*
 * Keeps downloaded files in a data folder, with an index that maps each address to its file, hash
 * and expiry date. LoadCache comes first, as it selects the folder and reads the index. A download
 * is converted by the subclass, added to the cache and then announced by the event. Adding and
 * removing save the index at once.
 */
using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>Caches downloaded files by address until they expire.</summary>
public abstract class AbstractCache<T>(DataFolder folder, TimeProvider? clock = null) where T : class
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly TimeProvider clock = clock ?? TimeProvider.System;
    /// <summary>
    /// Held in memory and written to cache.json by SaveCache.
    /// </summary>
    CacheWrapper index = new();

    public event Action<string, T>? EventFileDownloaded;

    /// <summary>Logs every operation. Failures are always logged.</summary>
    public bool ShowLogs { get; init; }

    public string CacheName { get; private set; } = "Default";

    public virtual string PathToCache => $"Cache/{CacheName}/";

    public string PathToCacheConfig => PathToCache + "cache.json";

    /// <summary>The file name for an address.</summary>
    public static string GetUrlHash(string url)
    {
        // FNV-1a, because string.GetHashCode differs in every run.
        var hash = 2166136261;
        // The hash is a uint, and the product wraps around at 32 bits, which the algorithm relies
        // on. "a" gives E40C292C.
        foreach (var value in Encoding.UTF8.GetBytes(url))
            hash = (hash ^ value) * 16777619;
        return $"{hash:X}";
    }

    /// <summary>
    /// Gives 64 lower-case hex digits. HasCached compares them exactly, so a hash from elsewhere
    /// must be lower-case too.
    /// </summary>
    public static string HashData(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(CryptoHelper.GetSHA256Hash(bytes));

    public void LoadCache(string cacheName)
    {
        // Has to come first, because the path of the index contains the name.
        CacheName = cacheName;
        index = folder.Read(PathToCacheConfig, content => JsonSerializer.Default.DeserializeBytes<CacheWrapper>(content)) ?? new();
    }

    public void SaveCache() => folder.Write(PathToCacheConfig, JsonSerializer.Default.SerializeToBytes(index));

    /// <summary>Removes expired files.</summary>
    public void CleanUpCache()
    {
        LogInfo("Cleaning up cache");
        var now = clock.GetUtcNow();
        // An empty date means that the file never expires, and the length check keeps it away from
        // Parse. Only this method looks at the date: an expired file can still be read until the
        // cleanup.
        RemoveFiles(entry => entry.Obj.ExpireDate.Length > 0 && DateTimeOffset.Parse(entry.Obj.ExpireDate, CultureInfo.InvariantCulture) <= now);
    }

    public void ClearCache()
    {
        LogInfo($"Clearing Cache | Deleting {index.CachedFiles.Count} entries");
        RemoveFiles(_ => true);
    }

    /// <summary>Ignored if the address is already cached.</summary>
    public void AddToCache(string url, byte[] bytes, DateTimeOffset? expireDate = null)
    {
        if (HasCached(url))
        {
            Log.Warning("[Cache] - File already cached! Not caching again!");
            return;
        }
        var path = PathToCache + GetUrlHash(url);
        try
        {
            // The file is written before the index changes, so a failed write leaves the index as
            // it was.
            folder.Write(path, bytes);
            // Two addresses may have the same hash. The later one then replaces the earlier one.
            index.CachedFiles.RemoveAll(entry => entry.Key == url || entry.Obj.PathToFile == path);
            index.CachedFiles.Add(new()
            {
                Key = url,
                Obj = new() { ExpireDate = expireDate?.ToString("O", CultureInfo.InvariantCulture) ?? "", Hash = HashData(bytes), PathToFile = path, Url = url },
            });
            SaveCache();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Cache] - {url} can't be cached: {exception.Message}");
        }
    }

    public abstract void AddToCache(string url, T instance, DateTimeOffset? expireDate = null);

    public void DownloadToCache(string url, DateTimeOffset? expireDate = null) => DownloadAndCache(url, expireDate).Forget();

    /// <summary>
    /// A failed request and a body that can't be converted both end in a warning, without an event.
    /// The caller gets no result, so success shows only in the event or the cache.
    /// </summary>
    public async Task DownloadAndCache(string url, DateTimeOffset? expireDate = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, url);
        var (response, outcome) = await HttpAccess.SendOnce(request, timeout);
        if (response is not { IsSuccess: true } || ObjectFromBytes(response.Body) is not { } instance)
        {
            Log.Warning($"[Cache] - {url} can't be downloaded: {outcome}");
            return;
        }
        AddToCache(url, instance, expireDate);
        EventFileDownloaded?.Invoke(url, instance);
    }

    public bool HasCached(string url) => Read(url) is not null;

    /// <summary>Whether the address is cached with this hash, and the file still has it.</summary>
    public bool HasCached(string url, string hash) => Find(url)?.Hash == hash && Read(url) is { } bytes && HashData(bytes) == hash;

    /// <summary>
    /// False if nothing is cached, and also if the cached bytes can't be converted.
    /// </summary>
    public bool TryGetCachedEntity(string url, out T? instance)
    {
        instance = Read(url) is { } bytes ? ObjectFromBytes(bytes) : null;
        return instance is not null;
    }

    /// <returns>Null if the bytes can't be converted.</returns>
    protected abstract T? ObjectFromBytes(byte[] bytes);

    CacheEntity? Find(string url) => index.CachedFiles.Find(entry => entry.Key == url)?.Obj;

    /// <summary>
    /// Uses the path stored in the index instead of hashing the address again.
    /// </summary>
    byte[]? Read(string url) => Find(url) is { } entity ? folder.Read(entity.PathToFile) : null;

    void RemoveFiles(Predicate<UrlEntityPair> filter)
    {
        // FindAll returns a new list, so entries can be removed from the index during the loop.
        foreach (var entry in index.CachedFiles.FindAll(filter))
        {
            LogInfo($"Deleting file {entry.Key}");
            folder.Delete(entry.Obj.PathToFile);
            index.CachedFiles.Remove(entry);
        }
        SaveCache();
    }

    void LogInfo(string message)
    {
        if (ShowLogs)
            Log.Info($"[Cache] - {message}");
    }
}
