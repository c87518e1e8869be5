namespace Brindlefog.Framework;

/// <summary>The messages that screens need most. Each is gone before anybody hears of the answer.</summary>
public static class Dialogs
{
    /// <summary>Says something, and can only be agreed to.</summary>
    public static void Tell(this IViews views, string titleKey, string text, int layer = Layers.Popups) => views.Open(new PopupUI.VM(
        Localizer.L(titleKey), text, [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_OK), () => { })], showCloseBtn: true, sortingOrder: layer));

    /// <summary>Opens a page outside the game. Where no browser does that, the player can read where it is.</summary>
    public static void OpenAddress(this IViews views, string address) => OpenOrTell(views, address).Forget();

    /// <param name="no">Also done for whoever closes it.</param>
    public static void Ask(
        this IViews views, string titleKey, string text, string yesKey, Action yes,
        string noKey = LC.POPUP_BUTTON_CANCEL, Action? no = null, int layer = Layers.Popups) => views.Open(new PopupUI.VM(
        Localizer.L(titleKey), text,
        [
            new PopupButtonUI.VM(Localizer.L(noKey), () => no?.Invoke(), ButtonSFX.SoundType.Cancel),
            new PopupButtonUI.VM(Localizer.L(yesKey), yes),
        ],
        showCloseBtn: true, no, layer));

    /// <summary>For a message that is more than a question with two answers.</summary>
    public static void Open(this IViews views, PopupUI.VM message)
    {
        message.Leaving = () => views.NavigateBack(message);
        foreach (var button in message.ButtonViewModels)
            button.Leaving = message.Leaving;
        views.NavigateTo(message);
    }

    static async Task OpenOrTell(IViews views, string address)
    {
        if (!await Desktop.OpenAddress(address))
            views.Tell(LC.LINK_UNOPENED_TITLE, Localizer.LocalizeFormatted(LC.LINK_UNOPENED_DESCRIPTION, Markup.Quote(address)));
    }
}
