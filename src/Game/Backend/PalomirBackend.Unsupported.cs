/*
 * Builds its requests like the other parts of the class, through the shared client, so a failure
 * shows in the returned response and isn't thrown.
 */
namespace Brindlefog;

/// <summary>Requests that our server doesn't support. The game never sends them.</summary>
public sealed partial class PalomirBackend
{
    public Task<LoginTolvanResponse> LoginTolvan() => client.Post<LoginTolvanResponse>($"/users/tolvan/login");

    /// <summary>
    /// Passes no game version, unlike Login, which sends one with the same id and PIN.
    /// </summary>
    public Task<LoginResponse> RelogTolvan(string id, string pin) =>
        client.Post<LoginResponse>($"/users/tolvan/relog", new LoginRequest(id, pin));

    public Task<LoginResponse> RefreshToken(string refreshToken) => client.Post<LoginResponse>($"/users/refreshtokens", new RefreshTokenRequest(refreshToken));

    public Task<LanguageCodeResponse> LoadLanguageTolvan() => client.Get<LanguageCodeResponse>($"/tolvan/languageCode");

    public Task<VersionResponse> GetCurrentVersion() => client.Get<VersionResponse>($"/version");

    public Task<UserProfileResponse> GetUserProfile(string userId) => client.Get<UserProfileResponse>($"/users/profiles?userID={userId}");

    /// <summary>
    /// The path says "self" and the body has no user id, so only the login token can tell whose
    /// profile is meant.
    /// </summary>
    public Task<UserProfileResponse> UpdateUserProfile(string name, string imageUrl) =>
        client.Post<UserProfileResponse>($"/users/profiles/self", new UpdateUserProfileRequest(name, imageUrl));
}
