namespace Brindlefog;

/// <summary>
/// Accounts and logins, and what the game needs before them: the addresses of its services and the server's time. After a successful
/// login, its token is sent with every request.
/// </summary>
public sealed partial class PalomirBackend
{
    public Task<TolvanConfigResponse> GetTolvanConfig() => client.Get<TolvanConfigResponse>($"/config/tolvan");

    /// <summary>Doesn't log in. Call <see cref="Login"/> with the new id and PIN.</summary>
    public Task<CreateUserResponse> CreateUser(string locale) => client.Post<CreateUserResponse>($"/users", new CreateUserRequest(locale, version));

    public Task<LoginResponse> Login(string id, string pin) => client.Post<LoginResponse>($"/users/login", new LoginRequest(id, pin, version));

    /// <summary>Switches the running game to another account.</summary>
    public Task<LoginResponse> SwitchAccount(string id, string pin) => client.SwitchAccount<LoginResponse>($"/users/login", new LoginRequest(id, pin, version));

    /// <summary>Switches the running game to the account that is linked to a social account.</summary>
    public Task<SocialLoginResponse> SwitchToSocialAccount(string socialContext, string token) =>
        client.SwitchAccount<SocialLoginResponse>($"/users/socialContext/login", new SocialLoginRequest(socialContext, token, version));

    public Task<SocialLoginResponse> SocialLogin(string socialContext, string token) =>
        client.Post<SocialLoginResponse>($"/users/socialContext/login", new SocialLoginRequest(socialContext, token, version));

    /// <summary>Links a social account to the current player.</summary>
    public Task<SecureResponse> ConnectWithSocialLogin(string socialContext, string token) =>
        client.Post<SecureResponse>($"/users/socialContext/connect", new SocialLoginRequest(socialContext, token));

    /// <summary>Asks whether a social account is linked to a player.</summary>
    /// <param name="socialContext">The service's name on the server, see <see cref="SocialService.Context"/>.</param>
    public Task<CheckSocialContextResponse> CheckSocialContext(string socialContext, string token) =>
        client.Post<CheckSocialContextResponse>($"/users/socialContext/exists", new SocialLoginRequest(socialContext, token));

    /// <returns>True even if the account is already gone, because an earlier response may have been lost.</returns>
    public async Task<bool> DeleteUser(string userId) => await client.Delete<BaseResponse>($"/users/{userId}") is { IsSuccess: true } or { IsAccountGone: true };

    public Task<TimeResponse> GetServerTime() => client.Get<TimeResponse>($"/time");
}
