namespace Brindlefog;

/// <summary>Requests that our server doesn't support. The game never sends them.</summary>
public sealed partial class PalomirBackend
{
    public Task<LoginTolvanResponse> LoginTolvan() => web.Post<LoginTolvanResponse>($"/users/tolvan/login");

    public Task<LoginResponse> RelogTolvan(string id, string pin) =>
        web.Post<LoginResponse>($"/users/tolvan/relog", new LoginRequest(id, pin));

    public Task<LoginResponse> RefreshToken(string refreshToken) => web.Post<LoginResponse>($"/users/refreshtokens", new RefreshTokenRequest(refreshToken));

    public Task<LanguageCodeResponse> LoadLanguageTolvan() => web.Get<LanguageCodeResponse>($"/tolvan/languageCode");

    public Task<VersionResponse> GetCurrentVersion() => web.Get<VersionResponse>($"/version");

    public Task<UserProfileResponse> GetUserProfile(string userId) => web.Get<UserProfileResponse>($"/users/profiles?userID={userId}");

    public Task<UserProfileResponse> UpdateUserProfile(string name, string imageUrl) =>
        web.Post<UserProfileResponse>($"/users/profiles/self", new UpdateUserProfileRequest(name, imageUrl));
}
