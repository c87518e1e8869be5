namespace Brindlefog;

public sealed class DefeatRewardUI : BattleResultUI<DefeatRewardUI.VM>
{
    readonly Volunteer volunteer;

    public DefeatRewardUI() : base(LC.RAID_REWARDS_DEFEAT, new Emblem(), "Defeat") => Add(volunteer = new Volunteer(() => ViewModel.FollowAdvice()));

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        volunteer.Active = viewModel.Advice is not null;
        if (viewModel.Advice is { } advice)
            volunteer.Speak(advice);
    }

    /// <summary>The lid has had better days, and is still dizzy.</summary>
    sealed class Emblem : Node
    {
        public Emblem()
        {
            ShownAt = .84f;
            Size = new(800, 520);
            Children = [new Image("raids/result-defeat") { PinnedTo = Anchors.Fill }];
        }

        protected override void OnUpdate() => Rotation = 2.5f * MathF.Sin((float)Stage!.Loop.RealTime * 2.2f);
    }

    [VMView<DefeatRewardUI>(IsOverlay = true)]
    public sealed class VM(
        string stageText, BattleRewards rewards, Avatars avatars, Action? continueAction, Action? closeAction, bool canContinue,
        UnlockNotificationPopup.VM? unlocked = null)
        : BattleResultUIVM(stageText, rewards, avatars, continueAction, closeAction, canContinue, unlocked)
    {
        /// <summary>None when all that could be done is done.</summary>
        public Advice? Advice { get; init; }

        public override string NextButtonText => Localizer.L(LC.POPUP_BUTTON_TRY_AGAIN);

        public void FollowAdvice()
        {
            Leave();
            Advice?.ShowMe();
        }
    }
}
