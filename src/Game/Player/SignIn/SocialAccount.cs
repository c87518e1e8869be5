namespace Brindlefog;

/// <summary>
/// The player's account at a third-party service. Signing in links it to the game's account. If it is already linked to another one, the
/// player decides which of the two to continue.
/// </summary>
public sealed class SocialAccount : ViewModel, IPlatformAchievementHandler
{
    readonly ISocialProvider? provider;
    readonly SocialAccountLink link;
    readonly PalomirBackend backend;
    readonly ProfileInformation gameAccount;
    readonly SaveGames saves;
    readonly AchievementsConfig achievements;
    readonly IViews views;
    readonly Action restartGame;

    /// <param name="provider">Null if this build can't connect to the service. Then nothing here has an effect.</param>
    /// <param name="restartGame">Called after switching to the account that is linked to the service.</param>
    public SocialAccount(
        SocialService service, ISocialProvider? provider, SocialAccountLink link, PalomirBackend backend, ProfileInformation account, SaveGames saves,
        AchievementsConfig achievements, IViews views, Action restartGame)
    {
        (Service, this.provider, this.link, this.backend, gameAccount, this.saves) = (service, provider, link, backend, account, saves);
        (this.achievements, this.views, this.restartGame) = (achievements, views, restartGame);
        if (IsSupported && link.IsConnected)
            SignIn(mayAsk: false).Forget();
    }

    public SocialService Service { get; }

    public bool IsSupported => provider is not null;

    public bool IsSignedIn { get; private set => setProperty(ref field, value); }

    /// <summary>Null while signed out.</summary>
    public SocialUser? User { get; private set => setProperty(ref field, value); }

    /// <returns>Whether the player is signed in now.</returns>
    public async Task<bool> SignIn(bool mayAsk = true)
    {
        if (provider is null)
            return false;
        if (await provider.SignIn(mayAsk) is not { } user)
        {
            ShowError(Service.SignInFailedKey);
            return false;
        }
        (User, IsSignedIn) = (user, true);
        await CheckLink(user);
        return IsSignedIn;
    }

    public void SignOut()
    {
        if (provider is null)
            return;
        provider.SignOut();
        link.Disconnect();
        (IsSignedIn, User) = (false, null);
    }

    /// <summary>Shows the achievements at the service. A player who is signed out is only signed in.</summary>
    public void ShowUI()
    {
        if (IsSignedIn)
            provider!.ShowAchievements();
        else
            SignIn().Forget();
    }

    public void UpdateAchievement(string id, int delta, int total)
    {
        if (!IsSignedIn)
            return;
        foreach (var step in achievements.Achievements.Where(step => step.Id == id && step.Required > 0))
            provider!.SetAchievement(step.UniqueId, (int)Math.Min(int.MaxValue, total * 100L / step.Required));
    }

    async Task CheckLink(SocialUser user)
    {
        var response = await backend.CheckSocialContext(Service.Context, user.Token);
        // The player may have signed out meanwhile.
        if (!response.IsSuccess || User != user)
            return;
        var isLinkedHere = link.IsConnected && link.UserId == user.ID;
        if (response.Exists && !isLinkedHere)
            AskWhichToContinue(user);
        else
            await Connect(user);
    }

    async Task Connect(SocialUser user)
    {
        if ((await backend.ConnectWithSocialLogin(Service.Context, user.Token)).IsSuccess)
            link.Connect(user.ID);
    }

    void AskWhichToContinue(SocialUser user) => views.ShowPopup(new PopupUI.VM(
        Localizer.L(LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_TITLE),
        Localizer.L(Service.AlreadyConnectedKey),
        [
            new PopupButtonUI.VM(Localizer.L(LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_CONNECT), () => Connect(user).Forget()),
            new PopupButtonUI.VM(Localizer.L(LC.PROFILE_SETTINGS_SOCIAL_ALREADYCONNCTED_LOAD), () => SwitchAccount(user).Forget()),
        ],
        showCloseBtn: true, closeAction: SignOut, sortingOrder: Layers.RestartQuestions));

    /// <summary>Switches to the linked account. Nothing is stored until the login has succeeded.</summary>
    async Task SwitchAccount(SocialUser user)
    {
        var hasSwitched = await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => saves.RunWithoutSaving(async () =>
        {
            if (await backend.SwitchToSocialAccount(Service.Context, user.Token) is not { IsSuccess: true, UserId: { } id, Pin: { } pin })
                return false;
            gameAccount.Set(id, pin);
            link.Connect(user.ID);
            return true;
        }), views);
        if (hasSwitched)
            restartGame();
        else
            ShowError(Service.SignInFailedKey);
    }

    void ShowError(string textKey) => views.ShowMessage(LC.PROFILE_SETTINGS_SOCIAL_CONNECTION_FAILED_TITLE, Localizer.L(textKey), Layers.RestartQuestions);
}
