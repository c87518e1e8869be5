namespace Brindlefog;

/// <summary>What all screens of the guilds ask and tell.</summary>
static class GuildDialogs
{
    /// <summary>Whether there is somebody to whom one can tell of nasty things.</summary>
    public static bool HasSupport => LocalizedLink.LeadsAnywhere(LC.POPUP_SETTINGS_SUPPORT_LINK);

    /// <summary>Somebody has written something nasty: where to tell of it.</summary>
    public static void OfferSupport(this IViews views) => views.Ask(
        LC.GUILD_REPORT_DIALOG_TITLE, Localizer.L(LC.GUILD_REPORT_DIALOG_DESCRIPTION), LC.GUILD_REPORT_DIALOG_SUPPORT_BUTTON,
        () => views.OpenAddress(Localizer.L(LC.POPUP_SETTINGS_SUPPORT_LINK)));

    /// <summary>Keeps the player waiting while the server works, and says when nothing came of it.</summary>
    /// <param name="refused">Said in place of the usual excuse.</param>
    public static async Task Perform(this IViews views, Func<Task<GuildResult>> action, (string TitleKey, string Text)? refused = null) =>
        views.Explain(await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(action, views), refused);

    /// <summary>Says why something hasn't happened.</summary>
    /// <inheritdoc cref="Perform"/>
    public static void Explain(this IViews views, GuildResult result, (string TitleKey, string Text)? refused = null)
    {
        if (result == GuildResult.Unanswered)
            views.Tell(LC.CONNECTION_POPUP_TITLE, Localizer.L(LC.CONNECTION_POPUP_DESCRIPTION));
        else if (result == GuildResult.Refused)
            views.Tell(refused?.TitleKey ?? LC.GUILD_ERROR_TITLE, refused?.Text ?? Localizer.L(LC.GUILD_ERROR_DESCRIPTION));
    }
}
