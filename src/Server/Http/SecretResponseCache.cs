using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

/// <summary>
/// Answers with a PIN or a token. A repeated request gets the first answer, even if that isn't finished yet. Unlike those of
/// <see cref="IdempotentWrites"/>, these answers are never written to the disk.
/// </summary>
sealed class SecretResponseCache(Uptime uptime)
{
    const int MostRemembered = 10_000;
    static readonly TimeSpan remembered = TimeSpan.FromHours(1);

    readonly ConcurrentDictionary<string, Lazy<Task<JsonResponse>>> answers = [];
    readonly Queue<(TimeSpan Added, string Key)> byAge = [];

    /// <param name="body">Identifies the request together with its id. Otherwise the id alone would be enough to get the answer.</param>
    public async Task<JsonResponse> Once(HttpContext http, byte[] body, Func<Task<JsonResponse>> work)
    {
        var id = http.Request.Headers["X-Request-Id"].ToString();
        if (id.Length == 0)
            return await work();

        var key = Convert.ToHexString(SHA256.HashData([.. Encoding.UTF8.GetBytes($"{http.Request.Path} {id} "), .. body]));
        var added = new Lazy<Task<JsonResponse>>(work);
        var answer = answers.GetOrAdd(key, added);
        if (answer == added)
            ForgetOldAndNote(key);
        try
        {
            return await answer.Value;
        }
        catch
        {
            answers.TryRemove(KeyValuePair.Create(key, answer));
            throw;
        }
    }

    void ForgetOldAndNote(string key)
    {
        var now = uptime.Now;
        lock (byAge)
        {
            while (byAge.TryPeek(out var oldest) && (now - oldest.Added > remembered || byAge.Count >= MostRemembered))
                answers.TryRemove(byAge.Dequeue().Key, out _);
            byAge.Enqueue((now, key));
        }
    }
}
