using System.Net;

namespace Brindlefog;

/// <summary>The way into the account; and into a new one, with the game of the old one, where that is lost.</summary>
public sealed partial class Initializer
{
    async Task<InitResult> Login()
    {
        if (!Account.HasProfile && FindTied() is { } provider && !await LoginWith(provider))
            return ErrorOf(provider.Service);
        if (!Account.HasProfile && !await FindAccount())
            return InitResult.CreateUserError;
        while (true)
        {
            var answer = await LoginOrRestore();
            if (answer.IsSuccess)
                return InitResult.Success;
            if (answer.StatusCode != HttpStatusCode.Unauthorized)
                return answer.StatusCode == HttpStatusCode.Forbidden ? InitResult.Banned : InitResult.LoginError;
            if (!await ReturnToFormerAccount() && !await LeaveUnknownAccount())
                return InitResult.CreateUserError;
        }
    }

    static InitResult ErrorOf(SocialService service) => service.Source switch
    {
        ProfileSource.Facebook => InitResult.FacebookLoginError,
        ProfileSource.GooglePlay => InitResult.GoogleLoginError,
        ProfileSource.Ios => InitResult.IosLoginError,
        _ => InitResult.LoginError,
    };

    /// <summary>The outside service with which the player was signed in, when this installation has lost its account.</summary>
    ISocialProvider? FindTied() => SocialService.All
        .Where(service => new SocialTie(service, Preferences).IsConnected)
        .Select(service => surroundings.SocialProviders.FirstOrDefault(provider => provider.Service == service))
        .FirstOrDefault(provider => provider is not null);

    /// <summary>Brings back the id and the PIN of the account that is tied to the one there.</summary>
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
        var answer = await Backend.Login(Account.ID!, Account.Pin!);
        if (answer.StatusCode != HttpStatusCode.Unauthorized || surroundings.RestoreAccount is not { } restore)
            return answer;
        await restore(Account.ID!, Account.Pin!);
        return await Backend.Login(Account.ID!, Account.Pin!);
    }

    /// <summary>There is none to log in with. Only where nobody has ever played that means a new player.</summary>
    async Task<bool> FindAccount()
    {
        var newest = await Saves.Files.FindNewest();
        if (Account.WasDeleted || (newest?.Account ?? Saves.Files.Accounts.FirstOrDefault() ?? Account.LostID) is not { } lost)
            return await CreateUser(await FindGameFromHome());
        if (surroundings.RestoreAccount is { } restore)
        {
            Account.Set(lost, await restore(lost, null));
            return true;
        }
        if (newest is not { Game: var game })
            return await Ask(NoGameLeft) && await CreateUser();
        var isWanted = await Ask(new(
            LC.POPUP_TITLE_ACCOUNT_LOST, TextWithTime(LC.POPUP_BODY_ACCOUNT_LOST, game), LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_NEW_GAME));
        return await CreateUser(isWanted ? game : null);
    }

    /// <summary>Whoever comes to a friend's server for the first time may bring the game along that he has played alone.</summary>
    async Task<SaveData?> FindGameFromHome()
    {
        if (surroundings.HomeFolder is not { } home || await new SaveFiles(home, new DeviceKey(home)).FindNewest() is not { Game: var game })
            return null;
        var isWanted = await Ask(new(
            LC.POPUP_TITLE_ACCOUNT_UNKNOWN, TextWithTime(LC.POPUP_BODY_ACCOUNT_UNKNOWN_SAVE, game), LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_NEW_GAME));
        return isWanted ? game : null;
    }

    /// <summary>
    /// The server had lost its accounts when this one was made, and has them again: the player comes home, with what he has
    /// played since. Whoever has left an account for another game is asked as ever.
    /// </summary>
    async Task<bool> ReturnToFormerAccount()
    {
        await Saves.Pending;
        var (game, _) = await Saves.Files.Read(Account.ID);
        foreach (var (id, pin) in Account.FindFormer())
        {
            if (!(await Backend.Login(id, pin)).IsSuccess || (await Backend.LoadGameData()).Data is not { } left)
                continue;
            if (game is not null && SaveGames.WasSaved(left) && !left.Avatars.SharesAnyWith(game.Avatars))
                continue;
            if (game is not null)
                await Saves.Files.Begin(id, game);
            Account.Set(id, pin);
            return true;
        }
        return false;
    }

    /// <summary>The server doesn't know the account: it has lost it, it is another server, or somebody has deleted it.</summary>
    /// <returns>False when there is no new one either; true also when the player wants to try the old one again.</returns>
    async Task<bool> LeaveUnknownAccount()
    {
        await Saves.Pending;
        var (game, _) = await Saves.Files.Read(Account.ID);
        var isWanted = await Ask(game is null
            ? new(LC.POPUP_TITLE_ACCOUNT_UNKNOWN, Localizer.L(LC.POPUP_BODY_ACCOUNT_UNKNOWN), LC.POPUP_BUTTON_NEW_GAME, LC.POPUP_BUTTON_TRY_AGAIN)
            : new(
                LC.POPUP_TITLE_ACCOUNT_UNKNOWN, TextWithTime(LC.POPUP_BODY_ACCOUNT_UNKNOWN_SAVE, game),
                LC.POPUP_BUTTON_TAKE_ALONG, LC.POPUP_BUTTON_TRY_AGAIN));
        return !isWanted || await CreateUser(game);
    }

    /// <param name="game">What the new account begins with; none for a new game.</param>
    async Task<bool> CreateUser(SaveData? game = null)
    {
        var answer = await Backend.CreateUser(LanguageHelper.DeviceLanguage.ToString());
        if (!answer.IsSuccess || answer is not { Id: { } id, Pin: { } pin })
            return false;
        // A server that begins again gives out the same ids again, and the file of an id may hold an older game.
        if (game is not null || Saves.Files.Accounts.Contains(id))
            await Saves.Files.Begin(id, game ?? new SaveData());
        Account.Set(id, pin);
        return true;
    }
}
