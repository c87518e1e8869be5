namespace Brindlefog;

/// <summary>All requests to the game server. A failed one doesn't throw: check <see cref="BaseResponse.IsSuccess"/>.</summary>
public sealed partial class PalomirBackend
{
    const int Attempts = 3;

    /// <summary>For each attempt.</summary>
    public static readonly TimeSpan TimeLimit = TimeSpan.FromSeconds(5);

    static readonly string version = GameVersion.FromApplication.ToString();

    readonly WebserviceUtil connection;
    readonly CancellableClient web;

    /// <param name="line">Used instead of the network.</param>
    /// <param name="clock">Measures the time limit.</param>
    public PalomirBackend(string host, HttpClient? line = null, TimeProvider? clock = null)
        : this(new WebserviceUtil(host, TimeLimit, Attempts, line, clock), CancellationToken.None)
    {
    }

    PalomirBackend(WebserviceUtil connection, CancellationToken end, int? era = null) => (this.connection, web) = (connection, new(connection, end, era));

    /// <summary>Raised for every answer that reports the ban, on the thread that sent the request.</summary>
    public event Action? BannedFromSocialFeatures
    {
        add => connection.BannedFromSocialFeatures += value;
        remove => connection.BannedFromSocialFeatures -= value;
    }

    /// <inheritdoc cref="WebserviceUtil.LoggedOut"/>
    public event Action? LoggedOut
    {
        add => connection.LoggedOut += value;
        remove => connection.LoggedOut -= value;
    }

    public string Host => connection.Host;

    /// <summary>Sends the configuration's version with each request from now on.</summary>
    public void UseConfiguration(ConfigData config) => connection.Configuration = config.Version?.Increment;

    /// <summary>Sends a request that must count exactly once, for the first time or again.</summary>
    public Task<T> Send<T>(IdempotentRequest request) where T : BaseResponse, new() => web.Post<T>(request);

    /// <summary>
    /// Shares server and login, for one run of the game. When the token is cancelled, requests are still carried out, but their callers
    /// get no answer. After a switch to another account, nothing more is sent.
    /// </summary>
    public PalomirBackend WithCancellation(CancellationToken end) => new(connection, end, connection.AccountGeneration);
}
