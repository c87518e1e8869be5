namespace Brindlefog;

/// <summary>
/// Remembers that the server keeps this player away from the others, until the game is built again. Guilds, chat, arena and
/// rankings ask before they ask the server.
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
            Localizer.L(LC.POPUP_TITLE_BANNED_SOCIAL), Localizer.L(LC.POPUP_BODY_BANNED_SOCIAL), [],
            showCloseBtn: true, sortingOrder: Layers.Ban);
        backend.BannedFromSocialFeatures += BanFromSocialFeatures;
    }

    public bool CheckIfBannedFromSocialFeatures() => isBanned;

    /// <summary>The same for what the player himself asks for: whoever is banned reads why it doesn't happen.</summary>
    public bool RefuseIfBanned()
    {
        if (isBanned)
            Tell().Forget();
        return isBanned;
    }

    protected override void onDispose() => backend.BannedFromSocialFeatures -= BanFromSocialFeatures;

    void BanFromSocialFeatures()
    {
        if (isBanned)
            return;
        isBanned = true;
        Tell().Forget();
    }

    /// <summary>The answer can come while the game is still being built. The valley would cover what was said before it.</summary>
    async Task Tell()
    {
        if (views.GetTop() is null)
            await MainLoop.Current.Until(() => views.GetTop() is not null);
        views.Open(popup);
    }
}
