using System.Net;

namespace Brindlefog;

/// <summary>The connections of the whole game to its servers.</summary>
static class HttpAccess
{
    /// <summary>The proxy of the system can't reach a server inside this computer.</summary>
    public static IWebProxy Proxy { get; } = new ProxyForOthers();

    /// <summary>Without a time limit of its own: every caller has another patience.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = Proxy,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>One attempt, and a few words for the log on how it went. There is no answer when it didn't arrive whole.</summary>
    /// <param name="patience">With a server that is silent. One that has much to say over a thin line may take its time.</param>
    /// <param name="line">Another way than over the network.</param>
    public static async Task<(Answer? Answer, string Outcome)> Exchange(HttpRequestMessage request, TimeSpan patience, HttpClient? line = null, TimeProvider? clock = null)
    {
        try
        {
            using var answer = await Hear(end => (line ?? client).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end)).ConfigureAwait(false);
            using var stream = await answer.Content.ReadAsStreamAsync().ConfigureAwait(false);
            using var text = new MemoryStream();
            var buffer = new byte[16384];
            while (await Hear(end => stream.ReadAsync(buffer, end).AsTask()).ConfigureAwait(false) is > 0 and var length)
                text.Write(buffer, 0, length);
            return (new Answer(answer.StatusCode, answer.ReasonPhrase, answer.Headers, text.ToArray()), $"{(int)answer.StatusCode}, {text.Length} bytes");
        }
        catch (Exception exception) when (IsLoss(exception))
        {
            return (null, exception is OperationCanceledException ? "no answer in time" : exception.Message);
        }

        async Task<T> Hear<T>(Func<CancellationToken, Task<T>> next)
        {
            using var silence = new CancellationTokenSource(patience, clock ?? TimeProvider.System);
            return await next(silence.Token).ConfigureAwait(false);
        }
    }

    /// <summary>Whether the answer didn't arrive, or not as it was sent.</summary>
    static bool IsLoss(Exception exception) =>
        exception is HttpRequestException or IOException or InvalidDataException or OperationCanceledException;

    sealed class ProxyForOthers : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
