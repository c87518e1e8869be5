using System.Net;

namespace Brindlefog;

/// <summary>The HTTP connections of the whole game.</summary>
static class HttpAccess
{
    /// <summary>The system's proxy, except for servers on this computer, which it can't reach.</summary>
    public static IWebProxy Proxy { get; } = new ProxyExceptLoopback();

    /// <summary>Has no time limit, because each caller sets its own.</summary>
    static readonly HttpClient client = new(new SocketsHttpHandler
    {
        // Responses are only accepted from the address that was requested.
        AllowAutoRedirect = false,
        AutomaticDecompression = DecompressionMethods.All,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = Proxy,
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    /// <summary>Makes one attempt and describes its outcome for the log. The response is null if it didn't arrive completely.</summary>
    /// <param name="timeout">
    /// Limits the time until the next part of the response, not the whole transfer, which may take long on a slow connection.
    /// </param>
    /// <param name="httpClient">Used instead of the network.</param>
    public static async Task<(RawResponse? Response, string Outcome)> SendOnce(
        HttpRequestMessage request, TimeSpan timeout, HttpClient? httpClient = null, TimeProvider? clock = null)
    {
        try
        {
            using var response = await WithTimeout(
                cancellation => (httpClient ?? client).SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancellation)).ConfigureAwait(false);
            using var stream = await response.Content.ReadAsStreamAsync().ConfigureAwait(false);
            using var body = new MemoryStream();
            var buffer = new byte[16384];
            while (await WithTimeout(cancellation => stream.ReadAsync(buffer, cancellation).AsTask()).ConfigureAwait(false) is > 0 and var length)
                body.Write(buffer, 0, length);
            return (
                new RawResponse(response.StatusCode, response.ReasonPhrase, response.Headers, body.ToArray()),
                $"{(int)response.StatusCode}, {body.Length} bytes");
        }
        catch (Exception exception) when (IsTransportFailure(exception))
        {
            return (null, exception is OperationCanceledException ? "no answer in time" : exception.Message);
        }

        async Task<T> WithTimeout<T>(Func<CancellationToken, Task<T>> operation)
        {
            using var cancellation = new CancellationTokenSource(timeout, clock ?? TimeProvider.System);
            return await operation(cancellation.Token).ConfigureAwait(false);
        }
    }

    /// <summary>Whether the response didn't arrive, or arrived damaged.</summary>
    static bool IsTransportFailure(Exception exception) =>
        exception is HttpRequestException or IOException or InvalidDataException or OperationCanceledException;

    sealed class ProxyExceptLoopback : IWebProxy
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
