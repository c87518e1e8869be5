namespace Brindlefog;

/// <summary>Gives the player something. The step is done when the player has taken it.</summary>
abstract class RewardedTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : TutorialStepUIViewModel(step, screens)
{
    protected void WaitForReward() => Watch(Screens.Features.Rewards, nameof(Rewards.Reward), Complete);

    /// <summary>Gives it only once, however often the player clicks.</summary>
    protected void HandOut(Action give)
    {
        if (IsBusy)
            return;
        IsBusy = true;
        WaitForReward();
        give();
    }
}

/// <summary>Gives the rewards from the configuration.</summary>
sealed class GetRewardTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : RewardedTutorialStepUIVM(step, screens)
{
    protected override bool CanBeDone => Step.Config.Rewards is not null;

    protected override void onPrepare() => HandOut(() =>
        Screens.Features.Rewards.Enqueue(Step.Config.Rewards!, bonusItems: null, forceReward: true, applyResetGoldBonus: false));
}

/// <summary>Gives a shard of a minion that the player doesn't have.</summary>
sealed class GetMissingMinionTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : RewardedTutorialStepUIVM(step, screens)
{
    protected override bool CanBeDone => Screens.Features.Avatars.NextUnreceivedShardId is not null;

    protected override void onPrepare() => HandOut(() => Screens.Features.Rewards.Enqueue(
        new RewardConfig
        {
            AvatarBoni = [new(Rarity.All, AvatarFaction.All, AvatarType.All, amount: 1, Screens.Features.Avatars.NextUnreceivedShardId!.Value, weight: 1)],
        },
        bonusItems: null, forceReward: true, applyResetGoldBonus: false));
}

/// <summary>Gives enough stones for any first skill.</summary>
sealed class RewardRunesTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : RewardedTutorialStepUIVM(step, screens)
{
    public override void Press() => HandOut(() =>
    {
        Screens.Features.Rewards.Enqueue(
            new CurrencyData { EvolutionBlue = 1, EvolutionYellow = 1, EvolutionRed = 1 } * Screens.Features.Config.Avatars.Specialization.UnlockCostMultiplier);
        Screens.Features.RequestSave();
    });
}

/// <summary>Gives the free spin of the day.</summary>
sealed class CollectSpinTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : RewardedTutorialStepUIVM(step, screens)
{
    protected override bool CanBeDone => Screens.Features.DailySpins.CanCollectFreeSpin;

    public override void Press() => HandOut(Screens.Map.Spin.ClaimFreeSpin);
}

/// <summary>Spins the wheel. Done when the player has taken the prize.</summary>
sealed class StartSpinTutorialStepUIVM(TutorialStep step, TutorialScreens screens) : RewardedTutorialStepUIVM(step, screens)
{
    protected override bool CanBeDone => Screens.Features.Currencies.Spins > 0;

    public override void Press() => HandOut(() => Screens.Map.Spin.TrySpin(amount: 1));
}
