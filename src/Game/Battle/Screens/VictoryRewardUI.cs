namespace Brindlefog;

public sealed class VictoryRewardUI() : BattleResultUI<VictoryRewardUI.VM>(LC.RAID_REWARDS_VICTORY, new Image("raids/result-victory") { ShownAt = .84f }, "Victory", new Rays())
{
    protected override void Celebrate() =>
        this.After(.5, () => Add(new Particles("victory") { PinnedTo = Anchors.Center, Position = new(0, 200), LetsPointerThrough = true }));

    /// <summary>They turn behind the crowned lid.</summary>
    sealed class Rays : Image
    {
        const double SecondsAround = 60;

        public Rays() : base("raids/result-rays")
        {
            (PinnedTo, Pivot, Position) = (Anchors.Top, new(.5f), new(0, -230));
            (Alpha, ShownAt, LetsPointerThrough) = (.8f, 1.4f, true);
        }

        protected override void OnUpdate() => Rotation = -(float)(Stage!.Loop.RealTime / SecondsAround % 1 * 360);
    }

    [VMView<VictoryRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_NEXT);
    }
}
