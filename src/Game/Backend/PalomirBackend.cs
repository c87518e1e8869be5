namespace Brindlefog;

/// <summary>
/// Everything the game asks of its server, an operation for each request. Nothing here throws because
/// of a server or a network: look at <see cref="BaseResponse.IsSuccess"/>.
/// </summary>
public sealed partial class PalomirBackend
{
    const int Attempts = 3;

    /// <summary>For each attempt.</summary>
    public static readonly TimeSpan TimeLimit = TimeSpan.FromSeconds(5);

    static readonly string version = GameVersion.FromApplication.ToString();

    readonly WebserviceUtil connection;
    readonly Correspondent web;

    /// <param name="line">Another way to the server than over the network.</param>
    /// <param name="clock">By which an answer comes too late.</param>
    public PalomirBackend(string host, HttpClient? line = null, TimeProvider? clock = null)
        : this(new WebserviceUtil(host, TimeLimit, Attempts, line, clock), CancellationToken.None)
    {
    }

    PalomirBackend(WebserviceUtil connection, CancellationToken end, int? era = null) => (this.connection, web) = (connection, new(connection, end, era));

    /// <summary>Raised with each answer that says so, on the thread that asked.</summary>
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

    /// <summary>Says with each request from now on by which configuration the game is played.</summary>
    public void PlayBy(ConfigData config) => connection.Configuration = config.Version?.Increment;

    /// <summary>Sends something that counts once, for the first time or again.</summary>
    public Task<T> Send<T>(KeptRequest request) where T : BaseResponse, new() => web.Post<T>(request);

    /// <summary>
    /// The same server and login, for somebody who is gone after a while: requests take their way all the same, but what they
    /// come to reaches nobody then. None of them goes out in the name of an account that was taken over since.
    /// </summary>
    public PalomirBackend Until(CancellationToken end) => new(connection, end, connection.Takeovers);
}
