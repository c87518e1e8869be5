namespace Brindlefog.Framework;

/// <summary>The most common messages. Each closes before the action of its button runs.</summary>
public static class Dialogs
{
    /// <summary>Shows a message with an OK button.</summary>
    public static void ShowMessage(this IViews views, string titleKey, string text, int layer = Layers.Popups) => views.ShowPopup(new PopupUI.VM(
        Localizer.L(titleKey), text, [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_OK), () => { })], showCloseBtn: true, sortingOrder: layer));

    /// <summary>Opens an address in the browser. If that fails, a message shows the address.</summary>
    public static void OpenAddress(this IViews views, string address) => OpenOrShowAddress(views, address).Forget();

    /// <param name="no">Also called if the player closes the message.</param>
    public static void Ask(
        this IViews views, string titleKey, string text, string yesKey, Action yes,
        string noKey = LC.POPUP_BUTTON_CANCEL, Action? no = null, int layer = Layers.Popups) => views.ShowPopup(new PopupUI.VM(
        Localizer.L(titleKey), text,
        [
            new PopupButtonUI.VM(Localizer.L(noKey), () => no?.Invoke(), ButtonSFX.SoundType.Cancel),
            new PopupButtonUI.VM(Localizer.L(yesKey), yes),
        ],
        showCloseBtn: true, no, layer));

    /// <summary>Shows any other message.</summary>
    public static void ShowPopup(this IViews views, PopupUI.VM message)
    {
        message.ClosePopup = () => views.NavigateBack(message);
        foreach (var button in message.ButtonViewModels)
            button.ClosePopup = message.ClosePopup;
        views.NavigateTo(message);
    }

    static async Task OpenOrShowAddress(IViews views, string address)
    {
        if (await Desktop.OpenAddress(address))
            return;
        // Above the questions of the start-up, because the link may be in one of them.
        var text = Localizer.LocalizeFormatted(LC.LINK_UNOPENED_DESCRIPTION, Markup.Escape(address));
        views.ShowMessage(LC.LINK_UNOPENED_TITLE, text, Layers.StartUpQuestions);
    }
}
