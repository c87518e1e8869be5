namespace Brindlefog;

/// <summary>Something is handed out, and the step is done when the player has taken it.</summary>
abstract class RewardedTutorialStepUIVM(TutorialStep step, TutorialScreens game) : TutorialStepUIViewModel(step, game)
{
    protected void WaitForReward() => Watch(Game.Features.Rewards, nameof(Rewards.Reward), Complete);

    /// <summary>Once, however often somebody presses.</summary>
    protected void HandOut(Action give)
    {
        if (IsBusy)
            return;
        IsBusy = true;
        WaitForReward();
        give();
    }
}

/// <summary>What the configuration says.</summary>
sealed class GetRewardTutorialStepUIVM(TutorialStep step, TutorialScreens game) : RewardedTutorialStepUIVM(step, game)
{
    protected override bool CanBeDone => Step.Config.Rewards is not null;

    protected override void onPrepare() => HandOut(() =>
        Game.Features.Rewards.Enqueue(Step.Config.Rewards!, null, forceReward: true, applyResetGoldBonus: false));
}

/// <summary>A shard of somebody whom the player hasn't met.</summary>
sealed class GetMissingMinionTutorialStepUIVM(TutorialStep step, TutorialScreens game) : RewardedTutorialStepUIVM(step, game)
{
    protected override bool CanBeDone => Game.Features.Avatars.NextUnreceivedShardId is not null;

    protected override void onPrepare() => HandOut(() => Game.Features.Rewards.Enqueue(
        new RewardConfig
        {
            AvatarBoni = [new(Rarity.All, AvatarFaction.All, AvatarType.All, amount: 1, Game.Features.Avatars.NextUnreceivedShardId!.Value, weight: 1)],
        },
        null, forceReward: true, applyResetGoldBonus: false));
}

/// <summary>Stones enough for any first skill.</summary>
sealed class RewardRunesTutorialStepUIVM(TutorialStep step, TutorialScreens game) : RewardedTutorialStepUIVM(step, game)
{
    public override void Press() => HandOut(() =>
    {
        Game.Features.Rewards.Enqueue(
            new CurrencyData { EvolutionBlue = 1, EvolutionYellow = 1, EvolutionRed = 1 } * Game.Features.Config.Avatars.Specialization.UnlockCostMultiplier);
        Game.Features.RequestSave();
    });
}

/// <summary>The free spin of the day.</summary>
sealed class CollectSpinTutorialStepUIVM(TutorialStep step, TutorialScreens game) : RewardedTutorialStepUIVM(step, game)
{
    protected override bool CanBeDone => Game.Features.DailySpins.CanCollectFreeSpin;

    public override void Press() => HandOut(Game.Map.Spin.ClaimFreeSpin);
}

/// <summary>The wheel turns, and the prize is taken.</summary>
sealed class StartSpinTutorialStepUIVM(TutorialStep step, TutorialScreens game) : RewardedTutorialStepUIVM(step, game)
{
    protected override bool CanBeDone => Game.Features.Currencies.Spins > 0;

    public override void Press() => HandOut(() => Game.Map.Spin.TrySpin(1));
}
