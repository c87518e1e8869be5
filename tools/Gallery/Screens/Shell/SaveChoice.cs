/*
 * Shows a popup on the loading screen that compares a local and a remote save. Describe builds the
 * text for each, and both answers do nothing.
 */
namespace Gallery;

/// <summary>A question during the start: which of two saves to keep.</summary>
sealed class SaveChoice() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var (local, remote) = (Describe(212, new(2026, 12, 30, 9, 12, 50)), Describe(208, new(2026, 12, 29, 22, 47, 8)));
        return shell.Show(shell.Loading(), new PopupUI.VM(
            Localizer.L(LC.POPUP_SAVE_DIFFERENCE_TITLE),
            Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_DESCRIPTION, local, remote),
            [new(Localizer.L(LC.POPUP_SAVE_DIFFERENCE_LOCAL), () => { }), new(Localizer.L(LC.POPUP_SAVE_DIFFERENCE_REMOTE), () => { })]));
    }

    /// <summary>
    /// Seconds are appended to the formatted date, with two digits: 8 becomes ":08".
    /// </summary>
    static string Describe(int stage, DateTime played) =>
        Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_GAME, stage, $"{Stringonicer.MakeFancyDateTimeString(played)}:{played:ss}");
}
