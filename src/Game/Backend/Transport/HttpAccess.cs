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

    /// <summary>One attempt, and a few words for the log on how it went. There is no answer when it didn't arrive whole and in time.</summary>
    /// <param name="line">Another way than over the network.</param>
    public static async Task<(Answer? Answer, string Outcome)> Exchange(HttpRequestMessage request, TimeSpan timeLimit, HttpClient? line = null, TimeProvider? clock = null)
    {
        using var patience = new CancellationTokenSource(timeLimit, clock ?? TimeProvider.System);
        try
        {
            using var answer = await (line ?? client).SendAsync(request, patience.Token).ConfigureAwait(false);
            var text = await answer.Content.ReadAsByteArrayAsync(patience.Token).ConfigureAwait(false);
            return (new Answer(answer.StatusCode, answer.ReasonPhrase, answer.Headers, text), $"{(int)answer.StatusCode}, {text.Length} bytes");
        }
        catch (Exception exception) when (IsLoss(exception))
        {
            return (null, patience.IsCancellationRequested ? "no answer in time" : exception.Message);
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
