using System.Net;

namespace Brindlefog;

/// <summary>Logs in. If the account is lost, the player can continue the old game in a new one.</summary>
public sealed partial class Initializer
{
    async Task<InitResult> Login()
    {
        if (!Account.HasProfile && FindLinkedProvider() is { } provider && !await LoginWith(provider))
            return GetLoginError(provider.Service);
        if (!Account.HasProfile && !await RestoreOrCreateAccount())
            return InitResult.CreateUserError;
        while (true)
        {
            var response = await LoginOrRestore();
            if (response.IsSuccess)
                return InitResult.Success;
            if (response.StatusCode != HttpStatusCode.Unauthorized)
                return response.StatusCode == HttpStatusCode.Forbidden ? InitResult.Banned : InitResult.LoginError;
            if (!await ReturnToFormerAccount() && !await LeaveUnknownAccount())
                return InitResult.CreateUserError;
        }
    }

    static InitResult GetLoginError(SocialService service) => service.Source switch
    {
        ProfileSource.Facebook => InitResult.FacebookLoginError,
        ProfileSource.GooglePlay => InitResult.GoogleLoginError,
        ProfileSource.Ios => InitResult.IosLoginError,
        _ => InitResult.LoginError,
    };

    /// <summary>The third-party service to which the lost account was linked, or null.</summary>
    ISocialProvider? FindLinkedProvider() => SocialService.All
        .Where(service => new SocialAccountLink(service, Preferences).IsConnected)
        .Select(service => dependencies.SocialProviders.FirstOrDefault(provider => provider.Service == service))
        .FirstOrDefault(provider => provider is not null);

    /// <summary>Gets the id and PIN of the account that is linked to the player's account at this service.</summary>
    async Task<bool> LoginWith(ISocialProvider provider)
    {
        if (await provider.SignIn(mayAsk: true) is not { } user
            || await Backend.SocialLogin(provider.Service.Context, user.Token) is not { IsSuccess: true, UserId: { } id, Pin: { } pin })
            return false;
        Account.Set(id, pin);
        return true;
    }

    async Task<LoginResponse> LoginOrRestore()
    {
        var response = await Backend.Login(Account.ID!, Account.Pin!);
        if (response.StatusCode != HttpStatusCode.Unauthorized || dependencies.RestoreAccount is not { } restore)
            return response;
        await restore(Account.ID!, Account.Pin!);
        return await Backend.Login(Account.ID!, Account.Pin!);
    }

    /// <summary>Called if there is no account to log in with. It is a new player if nobody has ever played here, or if the last account was deleted.</summary>
    async Task<bool> RestoreOrCreateAccount()
    {
        var newest = await Saves.Files.FindNewest();
        if (Account.WasDeleted || (newest?.Account ?? Saves.Files.Accounts.FirstOrDefault() ?? Account.UnreadableID) is not { } lostId)
            return await CreateUser(await FindGameFromHome());
        if (dependencies.RestoreAccount is { } restore)
        {
            // The PIN is lost as well, so the server issues a new one.
            Account.Set(lostId, await restore(lostId, null));
            return true;
        }
        if (newest is not { Game: var game })
            return await Ask(NewGameQuestion) && await CreateUser();
        var isAccepted = await Ask(new(
            LC.POPUP_TITLE_ACCOUNT_LOST, FormatWithTime(LC.POPUP_BODY_ACCOUNT_LOST, game), LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_NEW_GAME));
        return await CreateUser(isAccepted ? game : null);
    }

    /// <summary>Lets a player who joins a friend's server for the first time bring the game played at home.</summary>
    async Task<SaveData?> FindGameFromHome()
    {
        if (dependencies.HomeFolder is not { } home || await new SaveFiles(home, new DeviceKey(home)).FindNewest() is not { Game: var game })
            return null;
        var isAccepted = await Ask(new(
            LC.POPUP_TITLE_ACCOUNT_UNKNOWN, FormatWithTime(LC.POPUP_BODY_ACCOUNT_UNKNOWN_SAVE, game), LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_NEW_GAME));
        return isAccepted ? game : null;
    }

    /// <summary>
    /// Returns to the former account, with the progress made since, if the server had lost it for a while, for example until a backup was
    /// restored. A player who has left an account for a different game is asked as usual.
    /// </summary>
    async Task<bool> ReturnToFormerAccount()
    {
        await Saves.PendingSave;
        var (game, _) = await Saves.Files.Read(Account.ID);
        foreach (var (id, pin) in Account.FindFormerAccounts())
        {
            if (!(await Backend.Login(id, pin)).IsSuccess || (await Backend.LoadGameData()).Data is not { } remote)
                continue;
            if (game is not null && SaveGames.WasSaved(remote) && !remote.Avatars.SharesAnyWith(game.Avatars))
                continue;
            if (game is not null)
                await Saves.Files.Replace(id, game);
            Account.Set(id, pin);
            return true;
        }
        return false;
    }

    /// <summary>Called if the server doesn't know the account: it was lost or deleted, or this is another server.</summary>
    /// <returns>False if creating a new account has failed. Also true if the player wants to try the old one again.</returns>
    async Task<bool> LeaveUnknownAccount()
    {
        await Saves.PendingSave;
        var (game, _) = await Saves.Files.Read(Account.ID);
        var isAccepted = await Ask(game is null
            ? new(LC.POPUP_TITLE_ACCOUNT_UNKNOWN, Localizer.L(LC.POPUP_BODY_ACCOUNT_UNKNOWN), LC.POPUP_BUTTON_NEW_GAME, LC.POPUP_BUTTON_TRY_AGAIN)
            : new(
                LC.POPUP_TITLE_ACCOUNT_UNKNOWN, FormatWithTime(LC.POPUP_BODY_ACCOUNT_UNKNOWN_SAVE, game),
                LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_TRY_AGAIN));
        return !isAccepted || await CreateUser(game);
    }

    /// <param name="game">The save for the new account. Null for a new game.</param>
    async Task<bool> CreateUser(SaveData? game = null)
    {
        var response = await Backend.CreateUser(LanguageHelper.DeviceLanguage.ToString());
        if (!response.IsSuccess || response is not { Id: { } id, Pin: { } pin })
            return false;
        // A server that was reset issues the same ids again, so the file of this id may contain an older game.
        if (game is not null || Saves.Files.Accounts.Contains(id))
            await Saves.Files.Replace(id, game ?? new SaveData());
        Account.Set(id, pin);
        return true;
    }
}
