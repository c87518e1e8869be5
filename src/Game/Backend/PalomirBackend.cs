namespace Brindlefog;

/// <summary>All requests to the game server. A failed one doesn't throw: check <see cref="BaseResponse.IsSuccess"/>.</summary>
public sealed partial class PalomirBackend
{
    const int Attempts = 3;

    /// <summary>The longest wait for more of a response. After that, the attempt has failed.</summary>
    public static readonly TimeSpan TimeLimit = TimeSpan.FromSeconds(5);

    static readonly string version = GameVersion.FromApplication.ToString();

    readonly WebserviceUtil webservice;
    readonly CancellableClient client;

    /// <param name="httpClient">Used instead of the network.</param>
    /// <param name="clock">Measures the time limit.</param>
    public PalomirBackend(string host, HttpClient? httpClient = null, TimeProvider? clock = null)
        : this(new WebserviceUtil(host, TimeLimit, Attempts, httpClient, clock), CancellationToken.None)
    {
    }

    PalomirBackend(WebserviceUtil webservice, CancellationToken cancellation, int? generation = null) =>
        (this.webservice, client) = (webservice, new(webservice, cancellation, generation));

    /// <summary>Raised for every response that reports the ban, on the thread that sent the request.</summary>
    public event Action? BannedFromSocialFeatures
    {
        add => webservice.BannedFromSocialFeatures += value;
        remove => webservice.BannedFromSocialFeatures -= value;
    }

    /// <inheritdoc cref="WebserviceUtil.LoggedOut"/>
    public event Action? LoggedOut
    {
        add => webservice.LoggedOut += value;
        remove => webservice.LoggedOut -= value;
    }

    public string Host => webservice.Host;

    /// <summary>Sends the configuration's version with each request from now on.</summary>
    public void UseConfiguration(ConfigData config) => webservice.ConfigurationVersion = config.Version?.Increment;

    /// <summary>Sends a request that must count exactly once, for the first time or again.</summary>
    public Task<T> Send<T>(IdempotentRequest request) where T : BaseResponse, new() => client.Post<T>(request);

    /// <summary>
    /// Returns a backend with the same server and login, for one run of the game. When the token is cancelled, requests are still carried
    /// out, but their callers get no response. After a switch to another account, nothing more is sent.
    /// </summary>
    public PalomirBackend WithCancellation(CancellationToken cancellation) => new(webservice, cancellation, webservice.AccountGeneration);
}
