namespace Brindlefog;

public sealed class VictoryRewardUI : BattleResultUI<VictoryRewardUI.VM>
{
    [VMView<VictoryRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_NEXT);
    }
}
