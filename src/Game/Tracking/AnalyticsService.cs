using System.Globalization;
using System.Net;

namespace Brindlefog;

/// <summary>
/// Sends events to the analytics service, in the order in which they happened. If one fails, it is sent again with the same id until this
/// is stopped.
/// </summary>
/// <param name="appToken">Identifies the game.</param>
/// <param name="secret">Signs the events: the secret's id, which is 0 if there is none, and four more numbers.</param>
sealed class AnalyticsService(string address, string appToken, IReadOnlyList<long> secret)
{
    const string Environment = "production";

    /// <summary>Seconds between two attempts.</summary>
    const double RetryInterval = 30;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(20);

    readonly Dictionary<string, string> sessionParameters = [];
    readonly Queue<(string Route, Dictionary<string, string> Form)> queue = [];
    readonly CancellationTokenSource lifetime = new();
    bool isSending;

    public void AddSessionCallbackParameter(string name, string value) => sessionParameters[name] = value;

    public void Start() => Enqueue("/session", [], sessionParameters);

    public void Track(AnalyticsEvent analyticsEvent) => Enqueue("/event", new() { ["event_token"] = analyticsEvent.Token }, analyticsEvent.CallbackParameters);

    /// <summary>Events that weren't sent yet are lost.</summary>
    public void Stop() => lifetime.Cancel();

    void Enqueue(string route, Dictionary<string, string> form, IReadOnlyDictionary<string, string> parameters)
    {
        form["id"] = WebserviceUtil.NewRequestId();
        form["app_token"] = appToken;
        form["environment"] = Environment;
        form["created_at"] = DateTime.UtcNow.ToString("O", CultureInfo.InvariantCulture);
        form["callback_params"] = JsonSerializer.Default.Serialize(parameters);
        queue.Enqueue((route, form));
        if (!isSending)
            Send().Forget();
    }

    async Task Send()
    {
        isSending = true;
        while (!lifetime.IsCancellationRequested && queue.TryPeek(out var next))
        {
            using var request = await CreateRequest(next.Route, next.Form);
            var (response, outcome) = await HttpAccess.SendOnce(request, timeout);
            if (response is { IsSuccess: true })
            {
                queue.Dequeue();
                continue;
            }
            Log.Info($"A milestone couldn't be sent: {outcome}");
            // An event that was understood and refused would be refused again.
            if (response is { Status: < HttpStatusCode.InternalServerError })
                queue.Dequeue();
            else
                await MainLoop.Current.RealDelay(RetryInterval, lifetime.Token);
        }
        isSending = false;
    }

    async Task<HttpRequestMessage> CreateRequest(string route, Dictionary<string, string> form)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, address + route) { Content = new FormUrlEncodedContent(form) };
        if (secret is [not 0, _, _, _, _, ..])
        {
            var signature = CryptoHelper.Sign(await request.Content.ReadAsByteArrayAsync(), string.Concat(secret.Skip(1).Take(4)));
            request.Headers.TryAddWithoutValidation("Authorization", $"Signature secret_id=\"{secret[0]}\",signature=\"{signature}\"");
        }
        return request;
    }
}
