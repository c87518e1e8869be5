namespace Brindlefog;

/// <summary>
/// Remembers until the next start that the server has banned this player from social features. Guilds, chat, arena and rankings check this
/// before they send a request.
/// </summary>
public sealed class BanningService : Model
{
    readonly PalomirBackend backend;
    readonly IViews views;
    readonly PopupUI.VM popup;
    bool isBanned;

    public BanningService(PalomirBackend backend, IViews views)
    {
        (this.backend, this.views) = (backend, views);
        popup = new PopupUI.VM(
            Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), Localizer.L(LC.POPUP_BODY_BANNED_SOCIAL), buttonViewModels: [],
            showCloseBtn: true, sortingOrder: Layers.Ban);
        backend.BannedFromSocialFeatures += BanFromSocialFeatures;
    }

    public bool CheckIfBannedFromSocialFeatures() => isBanned;

    /// <summary>For actions of the player: tells a banned player why nothing happens.</summary>
    public bool NotifyIfBanned()
    {
        if (isBanned)
            ShowPopup().Forget();
        return isBanned;
    }

    protected override void onDispose() => backend.BannedFromSocialFeatures -= BanFromSocialFeatures;

    void BanFromSocialFeatures()
    {
        if (isBanned)
            return;
        isBanned = true;
        ShowPopup().Forget();
    }

    /// <summary>Waits for the first screen, because the map would cover a message that appears while the game is loading.</summary>
    async Task ShowPopup()
    {
        if (views.GetTop() is null)
            await MainLoop.Current.Until(() => views.GetTop() is not null);
        views.ShowPopup(popup);
    }
}
