namespace Brindlefog;

/// <summary>
/// Everything the game asks of its server, an operation for each request. Nothing here throws because
/// of a server or a network: look at <see cref="BaseResponse.IsSuccess"/>.
/// </summary>
public sealed partial class PalomirBackend(string host, TimeSpan? timeLimit = null)
{
    const int Attempts = 3;

    static readonly string version = GameVersion.FromApplication.ToString();

    readonly WebserviceUtil web = new(host, timeLimit ?? TimeSpan.FromSeconds(5), Attempts);

    /// <summary>Raised with each answer that says so, on the thread that asked.</summary>
    public event Action? BannedFromSocialFeatures
    {
        add => web.BannedFromSocialFeatures += value;
        remove => web.BannedFromSocialFeatures -= value;
    }

    public string Host => web.Host;
}
