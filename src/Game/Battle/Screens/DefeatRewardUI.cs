namespace Brindlefog;

public sealed class DefeatRewardUI : BattleResultUI<DefeatRewardUI.VM>
{
    [VMView<DefeatRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_TRY_AGAIN);
    }
}
