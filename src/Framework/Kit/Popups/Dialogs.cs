namespace Brindlefog.Framework;

/// <summary>The messages that screens need most.</summary>
public static class Dialogs
{
    /// <summary>Says something, and can only be agreed to.</summary>
    public static void Tell(this IViews views, string titleKey, string text, int order = PopupFrame.UsualOrder) => views.NavigateTo(new PopupUI.VM(
        Localizer.L(titleKey), text, [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_OK), views.NavigateBack)], showCloseBtn: true, views.NavigateBack, order));

    /// <param name="yes">Done once the question is gone.</param>
    public static void Ask(this IViews views, string titleKey, string text, string yesKey, Action yes) => views.NavigateTo(new PopupUI.VM(
        Localizer.L(titleKey), text,
        [
            new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_CANCEL), views.NavigateBack, ButtonSFX.SoundType.Cancel),
            new PopupButtonUI.VM(Localizer.L(yesKey), () =>
            {
                views.NavigateBack();
                yes();
            }),
        ],
        showCloseBtn: true, views.NavigateBack));
}
