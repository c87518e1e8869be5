/*
 * Configures the shared result screen for a won fight, with its own title, picture, sound and
 * golden rays, and adds confetti to the celebration. The view model passes its data on to the base
 * and changes only the label of the next button.
 */
namespace Brindlefog;

public sealed class VictoryRewardUI() : BattleResultUI<VictoryRewardUI.VM>(
    LC.RAID_REWARDS_VICTORY, new Image("raids/result-victory") { LayoutScale = .84f }, sound: "Victory",
    new LightRays { Tint = Palette.Gold, PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -230) })
{
    ParticleNode? confetti;

    // Until the delayed confetti is added the field is null and the base alone decides. After that
    // the celebration lasts at least until the particle node is destroyed.
    public override bool IsCelebrating => base.IsCelebrating || confetti is { IsDestroyed: false };

    protected override void Celebrate() =>
        Later(.5, () => Add(confetti = new ParticleNode("victory") { PinnedTo = Anchors.Center, Position = new(0, 200), IgnoresPointer = true }));

    [VMView<VictoryRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_NEXT);
    }
}
