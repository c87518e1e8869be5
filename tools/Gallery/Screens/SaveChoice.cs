namespace Gallery;

/// <summary>The start-up asks something: here which of two saved games is the right one.</summary>
sealed class SaveChoice() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Loading(), new PopupUI.VM(
            Localizer.L(LC.POPUP_SAVE_DIFFERENCE_TITLE),
            Localizer.LocalizeFormatted(LC.POPUP_SAVE_DIFFERENCE_DESCRIPTION, "30 Dec 2026 09:12", "29 Dec 2026 22:47"),
            [new(Localizer.L(LC.POPUP_SAVE_DIFFERENCE_LOCAL), () => { }), new(Localizer.L(LC.POPUP_SAVE_DIFFERENCE_REMOTE), () => { })]));
    }
}
