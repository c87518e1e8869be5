/*
 * Defines the defeat variant of the battle result screen: the base class receives the title and a
 * swaying emblem, and the view model replaces the next button's text.
 */
namespace Brindlefog;

public sealed class DefeatRewardUI() : BattleResultUI<DefeatRewardUI.VM>(LC.RAID_REWARDS_DEFEAT, new Emblem(), "Defeat")
{
    /// <summary>Sways slowly.</summary>
    sealed class Emblem : Node
    {
        public Emblem()
        {
            LayoutScale = .84f;
            Size = new(800, 520);
            Children = [new Image("raids/result-defeat") { PinnedTo = Anchors.Fill }];
        }

        /// <summary>
        /// Computed from the clock rather than accumulated, so the angle can't drift beyond 2.5
        /// either way; a full sway takes 2π / 2.2, about 2.86 of RealTime.
        /// </summary>
        protected override void OnUpdate() => Rotation = 2.5f * MathF.Sin((float)Stage!.Loop.RealTime * 2.2f);
    }

    [VMView<DefeatRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_TRY_AGAIN);
    }
}
