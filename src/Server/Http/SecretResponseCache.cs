using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

/// <summary>
/// Caches responses with a PIN or a token. A repeated request gets the first response, even if that isn't finished yet. Unlike those
/// of <see cref="IdempotentWrites"/>, these responses are never written to the disk.
/// </summary>
sealed class SecretResponseCache(Uptime uptime)
{
    const int MaxResponses = 10_000;
    static readonly TimeSpan retention = TimeSpan.FromHours(1);

    readonly ConcurrentDictionary<string, Lazy<Task<JsonResponse>>> responses = [];
    readonly Queue<(TimeSpan Added, string Key)> byAge = [];

    /// <param name="body">Identifies the request together with its id. Otherwise the id alone would be enough to get the response.</param>
    public async Task<JsonResponse> Once(HttpContext http, byte[] body, Func<Task<JsonResponse>> work)
    {
        var id = http.Request.Headers["X-Request-Id"].ToString();
        if (id.Length == 0)
            return await work();

        var key = Convert.ToHexString(SHA256.HashData([.. Encoding.UTF8.GetBytes($"{http.Request.Path} {id} "), .. body]));
        var newResponse = new Lazy<Task<JsonResponse>>(work);
        var response = responses.GetOrAdd(key, newResponse);
        if (response == newResponse)
            EvictOldAndAdd(key);
        try
        {
            return await response.Value;
        }
        catch
        {
            responses.TryRemove(KeyValuePair.Create(key, response));
            throw;
        }
    }

    void EvictOldAndAdd(string key)
    {
        var now = uptime.Now;
        lock (byAge)
        {
            while (byAge.TryPeek(out var oldest) && (now - oldest.Added > retention || byAge.Count >= MaxResponses))
                responses.TryRemove(byAge.Dequeue().Key, out _);
            byAge.Enqueue((now, key));
        }
    }
}
