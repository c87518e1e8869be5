namespace Brindlefog;

/// <summary>Questions and messages that all guild screens share.</summary>
static class GuildDialogs
{
    /// <summary>Whether there is a support page for reporting offensive texts.</summary>
    public static bool HasSupport => LocalizedLink.HasAddress(LC.POPUP_SETTINGS_SUPPORT_LINK);

    /// <summary>Offers to open the support page, to report an offensive text.</summary>
    public static void OfferSupport(this IViews views) => views.Ask(
        LC.GUILD_REPORT_DIALOG_TITLE, Localizer.L(LC.GUILD_REPORT_DIALOG_DESCRIPTION), LC.GUILD_REPORT_DIALOG_SUPPORT_BUTTON,
        () => views.OpenAddress(Localizer.L(LC.POPUP_SETTINGS_SUPPORT_LINK)));

    /// <summary>Shows the loading screen while the action runs, and then a message if it has failed.</summary>
    /// <param name="refused">Replaces the general message for <see cref="GuildResult.Refused"/>.</param>
    public static async Task Perform(this IViews views, Func<Task<GuildResult>> action, (string TitleKey, string Text)? refused = null) =>
        views.ShowMessageIfFailed(await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(action, views), refused);

    /// <summary>Shows a message for a failure that the player hasn't been told about yet.</summary>
    /// <inheritdoc cref="Perform"/>
    public static void ShowMessageIfFailed(this IViews views, GuildResult result, (string TitleKey, string Text)? refused = null)
    {
        if (result == GuildResult.Unanswered)
            views.ShowMessage(LC.CONNECTION_POPUP_TITLE, Localizer.L(LC.CONNECTION_POPUP_DESCRIPTION));
        else if (result == GuildResult.Refused)
            views.ShowMessage(refused?.TitleKey ?? LC.GUILD_ERROR_TITLE, refused?.Text ?? Localizer.L(LC.GUILD_ERROR_DESCRIPTION));
    }
}
