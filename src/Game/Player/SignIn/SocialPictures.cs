/*
 * Turns a public profile into a downloaded picture. Load prefers an iOS id, then a Facebook id,
 * which the matching provider resolves to an address, and otherwise takes the profile's own URL.
 * Whatever the origin, the address must pass IsAllowed before the shared client requests it.
 */
namespace Brindlefog;

/// <summary>Loads pictures from the hosts of third-party services only, because other players provide the addresses.</summary>
public sealed class SocialPictures : IModule
{
    /// <summary>Bytes.</summary>
    const int MaxFileSize = 1_000_000;

    readonly IReadOnlyList<ISocialProvider> providers;
    readonly HttpClient httpClient;

    /// <param name="network">Replaces the network in tests.</param>
    public SocialPictures(IReadOnlyList<ISocialProvider> providers, HttpMessageHandler? network = null)
    {
        this.providers = providers;
        // A redirect could lead to a host that IsAllowed never checked. Unfollowed, it counts as a
        // failed request, and Load returns null.
        httpClient = new(network ?? new SocketsHttpHandler { AllowAutoRedirect = false })
        {
            MaxResponseContentBufferSize = MaxFileSize, Timeout = TimeSpan.FromSeconds(10),
        };
    }

    /// <summary>Null if the profile has no picture, or it can't be loaded. The caller disposes it.</summary>
    public async Task<Picture?> Load(PublicProfileData profile, CancellationToken cancellation)
    {
        try
        {
            var address = profile switch
            {
                { IosID.Length: > 0 } => await FindAddress(SocialService.Ios, profile.IosID),
                { FacebookID.Length: > 0 } => await FindAddress(SocialService.Facebook, profile.FacebookID),
                _ => profile.SocialProfilePictureURL,
            };
            return Uri.TryCreate(address, UriKind.Absolute, out var uri) && IsAllowed(uri)
                ? Picture.FromBytes(await httpClient.GetByteArrayAsync(uri, cancellation))
                : null;
        }
        catch (Exception exception) when (exception is HttpRequestException or IOException or OperationCanceledException)
        {
            // Timeouts, oversized responses and the caller's own cancellation end here too, so a
            // caller that cancels gets null, not an exception.
            return null;
        }
    }

    public void Dispose() => httpClient.Dispose();

    /// <summary>
    /// Hosts must match in full, so a subdomain needs its own entry. HTTPS on port 443 passes, on
    /// 8443 it doesn't.
    /// </summary>
    bool IsAllowed(Uri uri) =>
        uri.Scheme == Uri.UriSchemeHttps && uri.IsDefaultPort
        && providers.Any(provider => provider.PictureHosts.Contains(uri.IdnHost, StringComparer.OrdinalIgnoreCase));

    async Task<string?> FindAddress(SocialService service, string userId) =>
        providers.FirstOrDefault(provider => provider.Service == service) is { } provider ? await provider.FindPicture(userId) : null;
}
