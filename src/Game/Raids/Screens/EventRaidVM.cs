/*
 * Runs the raid whose battles feed the event leaderboard. Finished battles and skipped stages go
 * to AddScore, and changes of the leaderboard come back as the player's own entry and as a reward
 * to show. The reward popup can be reached from a change of the leaderboard, from Resume, and from
 * the ranking, which gets ShowReward passed in.
 */
namespace Brindlefog;

/// <summary>The event raid. Its stages earn points for a leaderboard.</summary>
[VMView<EventRaidUI>]
public sealed class EventRaidVM : RaidVM
{
    readonly EventRaidLeaderboard leaderboard;
    readonly EventRaidRewardPopup.VM rewardPopup;
    readonly EventRaidLeaderboardUI.VM ranking;

    public EventRaidVM(RaidDependencies dependencies, EventRaidLeaderboard leaderboard)
        : base(dependencies, nameof(Raids.EventRaid), () => dependencies.Raids.EventRaid)
    {
        this.leaderboard = leaderboard;
        rewardPopup = own(new EventRaidRewardPopup.VM(leaderboard, Views));
        ranking = own(new EventRaidLeaderboardUI.VM(leaderboard, dependencies.Raids, dependencies.Avatars, Views, ShowReward)
        {
            ShowPlayer = dependencies.ShowPlayer,
        });
        observe(leaderboard, its => OwnEntryVM = new(its.OwnEntryOrLocal, RewardView.VM.ScoreMultiplier));
        observe(leaderboard, its => ShowReward(its.LastEventReward));
    }

    public LeaderboardEntryUI.VM OwnEntryVM { get; private set => setProperty(ref field, value); } = null!;

    public void ShowLeaderboard() => Views.NavigateTo(ranking);

    public void ShowPlayer(string userId) => Dependencies.ShowPlayer(userId);

    public override void Resume()
    {
        base.Resume();
        // A reward that is there already is shown by the next line. One that arrives later reaches
        // the observer of the constructor, which makes the same check.
        leaderboard.Sync();
        ShowReward(leaderboard.LastEventReward);
    }

    protected override bool onRaidFinished()
    {
        Views.ShowMessage(LC.RAID_POPUP_RAID_OVER_TITLE, Localizer.LocalizeFormatted(
            LC.RAID_POPUP_RAID_OVER_DESCRIPTION, Stringonicer.FormatTimerUnit(Dependencies.Raids.RemainingEventRaidResetTimeInSeconds)));
        return true;
    }

    protected override bool onRaidReset()
    {
        Views.ShowMessage(LC.RAID_POPUP_RAID_RESET_TITLE, Localizer.L(LC.RAID_POPUP_RAID_RESET_DESCRIPTION));
        return true;
    }

    /// <summary>No message, because the screen already shows the new raid.</summary>
    protected override bool onNewRaid() => true;

    protected override BattleRewards GetRewardsForVictory(Raid raid, RaidStage stage) =>
        BattleRewards.ForEventVictory(Dependencies.Raids, stage, Dependencies.Avatars, raid.MaxStageIndex);

    protected override BattleRewards GetRewardsForDefeat(Raid raid, RaidStage stage) => BattleRewards.ForEventDefeat(Dependencies.Raids, stage);

    /// <summary>
    /// Points count only if the battle belongs to the raid that the leaderboard holds now, so a
    /// fight begun in a raid that has since been replaced adds nothing to the new one.
    /// </summary>
    protected override void onBattleFinished(Raid raid, RaidStage stage, bool playerIsWinner)
    {
        // A defeat is reported too, because taking part is enough for a rank.
        if (raid == leaderboard.EventRaid)
            leaderboard.AddScore(playerIsWinner ? stage.ScoreReward : 0);
    }

    protected override void onStagesSkipped(float score) => leaderboard.AddScore(score);

    void ShowReward(RankedEventReward? reward)
    {
        // IsShown keeps the popup from opening when the leaderboard changes while this screen
        // isn't shown. The reward isn't lost by that, because Resume asks again.
        if (IsShown && reward is not null)
            ShowReward();
    }

    void ShowReward() => Views.NavigateTo(rewardPopup);
}
