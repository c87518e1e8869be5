namespace Brindlefog;

/// <summary>Starts fights in a raid, pays the rewards immediately afterwards and shows the result.</summary>
/// <param name="goBack">Returns to the raid's screen.</param>
/// <param name="startNext">Called when the player wants to fight again, with the raid of the last fight.</param>
sealed class RaidBattleStarter(RaidDependencies dependencies, Action goBack, Action<Raid> startNext) : Model
{
    DamageRelay? relay;

    /// <summary>The running or the last fight.</summary>
    public Battle? CurrentBattle { get; private set => setProperty(ref field, value); }

    public BattleResultUIVM? CurrentResult { get; private set; }

    /// <param name="onFinished">Called after the rewards are paid, with true for a victory.</param>
    public void StartBattle(Raid raid, RaidStage stage, BattleRewards victory, BattleRewards defeat, Action<bool> onFinished)
    {
        CurrentResult?.Dispose();
        relay?.Dispose();
        var (squad, enemies) = (dependencies.Avatars.RaidSquad, stage.EnemySquad);
        relay = new DamageRelay(dependencies.Raids, squad, enemies);
        CurrentBattle = dependencies.Battles.StartBattle(
            new BattleSettings(squad, enemies, dependencies.Traps, stage.Background, (long)dependencies.Raids.MaxFightDuration)
            {
                Type = raid.IsEventRaid ? BattleType.Challenge : BattleType.Campaign,
                RaidLevel = stage.Level,
            },
            result =>
            {
                Finish(raid, stage, result, result.IsPlayerWinner ? victory : defeat);
                onFinished(result.IsPlayerWinner);
                return ShowResult;
            });
    }

    protected override void onDispose()
    {
        relay?.Dispose();
        CurrentResult?.Dispose();
    }

    void Finish(Raid raid, RaidStage stage, Battle.Result result, BattleRewards reward)
    {
        relay?.Dispose();
        var previousMaxStage = raid.MaxStageIndex;
        var isWon = result.IsPlayerWinner;
        raid.TotalFightsInThisSession++;
        raid.TotalMinionKillsInThisSession += result.AvatarKills;
        raid.TotalTrapsUsedInThisSession += result.TrapUses;
        // An event that ended during the fight gives no points.
        if (raid.IsEventRaid && raid != dependencies.Raids.EventRaid)
            reward.Score = 0;
        // Saved at the end of this frame, together with all that follows.
        dependencies.Rewards.Reward(reward);
        if (isWon)
            stage.Complete();
        var mapNotice = isWon && !raid.IsEventRaid && raid.MaxStageIndex != previousMaxStage ? dependencies.FindUnlock(stage.Level) : null;
        var roomNotice = isWon ? dependencies.RecordWins(1) : null;

        var stageText = Localizer.LocalizeFormatted(LC.RAID_REWARDS_STAGE, stage.Level);
        CurrentResult = isWon
            ? new VictoryRewardUI.VM(stageText, reward, dependencies.Avatars, StartNext, goBack, canContinue: !raid.IsFinished, mapNotice ?? roomNotice)
            : new DefeatRewardUI.VM(stageText, reward, dependencies.Avatars, StartNext, goBack, canContinue: true);
        CurrentResult.OfferAdReward(dependencies.Ads, dependencies.Currencies, dependencies.Rewards, dependencies.Views);

        void StartNext() => startNext(raid);
    }

    void ShowResult()
    {
        dependencies.Views.NavigateTo(CurrentResult!);
        if (CurrentResult is DefeatRewardUI.VM)
            dependencies.ShowHint();
    }
}
