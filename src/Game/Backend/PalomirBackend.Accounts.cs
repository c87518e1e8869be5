namespace Brindlefog;

/// <summary>Accounts and logins. The token of the last successful login goes with every later request.</summary>
public sealed partial class PalomirBackend
{
    public Task<TolvanConfigResponse> GetTolvanConfig() => web.Get<TolvanConfigResponse>($"/config/tolvan");

    /// <summary>Only makes the account; <see cref="Login"/> with its id and PIN follows.</summary>
    public Task<CreateUserResponse> CreateUser(string locale) => web.Post<CreateUserResponse>($"/users", new CreateUserRequest(locale, version));

    public Task<LoginResponse> Login(string id, string pin) => web.Post<LoginResponse>($"/users/login", new LoginRequest(id, pin, version));

    /// <summary>Leaves the account of the running game for another one.</summary>
    public Task<LoginResponse> TakeOver(string id, string pin) => web.TakeOver<LoginResponse>($"/users/login", new LoginRequest(id, pin, version));

    /// <summary>Leaves the account of the running game for the one to which a social account is tied.</summary>
    public Task<SocialLoginResponse> TakeOverWith(string socialContext, string token) =>
        web.TakeOver<SocialLoginResponse>($"/users/socialContext/login", new SocialLoginRequest(socialContext, token, version));

    public Task<SocialLoginResponse> SocialLogin(string socialContext, string token) =>
        web.Post<SocialLoginResponse>($"/users/socialContext/login", new SocialLoginRequest(socialContext, token, version));

    /// <summary>Ties a social account to the player who is logged in.</summary>
    public Task<SecureResponse> ConnectWithSocialLogin(string socialContext, string token) =>
        web.Post<SecureResponse>($"/users/socialContext/connect", new SocialLoginRequest(socialContext, token));

    public Task<CheckSocialContextResponse> CheckSocialContext(string socialContext, string token) =>
        web.Post<CheckSocialContextResponse>($"/users/socialContext/exists", new SocialLoginRequest(socialContext, token));

    /// <returns>True also when the account was gone before: an answer to that may have got lost, or somebody has deleted it elsewhere.</returns>
    public async Task<bool> DeleteUser(string userId) => await web.Delete<BaseResponse>($"/users/{userId}") is { IsSuccess: true } or { IsOfGoneAccount: true };

    public Task<TimeResponse> GetServerTime() => web.Get<TimeResponse>($"/time");
}
