/*
 * Turns the state of the leaderboard and the raids into values that the view can show. Observers
 * set up in the constructor keep them current: the clock drives the timer, a new raid rebuilds the
 * prize list, and a new own entry rebuilds rank, prizes and groups. Resume and Pause switch
 * isShown, which holds back the timer, the prize popup and the reloading of rows while the screen
 * is hidden. Resume therefore catches up on all three.
 */
namespace Brindlefog;

public sealed partial class EventRaidLeaderboardUI
{
    /// <summary>The ranking of the running event, the player's rank in it and all prizes.</summary>
    [VMView<EventRaidLeaderboardUI>]
    public sealed class VM : ViewModel
    {
        readonly EventRaidLeaderboard leaderboard;
        readonly Raids raids;
        readonly IViews views;
        readonly Action showReward;
        /// <summary>
        /// Belongs to one raid, so SwitchRaid replaces it. Null until the first raid is known.
        /// </summary>
        RankedEventRewardListDialog.VM? rewardList;
        bool isShown;

        /// <param name="showReward">Shows the prize of the last event.</param>
        public VM(EventRaidLeaderboard leaderboard, Raids raids, Avatars avatars, IViews views, Action showReward)
        {
            (this.leaderboard, this.raids, this.views, this.showReward, Avatars) = (leaderboard, raids, views, showReward, avatars);
            DataProvider = new(leaderboard);
            observe(raids, its => ShowTime(its.RemainingEventRaidTimeInSeconds));
            observe(leaderboard, its => SwitchRaid(its.EventRaid));
            observe(leaderboard, its => ShowOwnEntry(its.OwnEntryOrLocal));
            observe(leaderboard, its => ShowReward(its.LastEventReward));
        }

        public Avatars Avatars { get; }

        public LeaderboardEntryUI.VM OwnEntry { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>0 if there is none.</summary>
        public int OwnRank => OwnEntry.Rank;

        /// <summary>
        /// Computed from OwnEntry without a notification of its own; the booth reads it when
        /// LeaderboardGroupsVM changes.
        /// </summary>
        public string OwnRankText => Localizer.LocalizeFormatted(LC.EVENTRAID_LEADERBOARD_PLACE_WITHNUMBER, OwnEntry.RankText);

        /// <summary>One for each prize. Set last, so that subscribers can read everything else about the player's rank.</summary>
        public IReadOnlyList<EventRaidLeaderboardGroup.VM> LeaderboardGroupsVM { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The prize for the player's current rank.</summary>
        public IReadOnlyList<RewardConfig> Rewards { get; private set => setProperty(ref field, value); } = [];

        /// <summary>The index of the player's own row; -1 if there is none.</summary>
        public int StickyIndex { get; private set => setProperty(ref field, value); } = -1;

        /// <summary>Whole seconds until the event ends.</summary>
        public long EventTime { get; private set => setProperty(ref field, value); } = -1;

        public bool IsTimerVisible { get; private set => setProperty(ref field, value); }

        public string EventTimeText { get; private set => setProperty(ref field, value); } = "";

        public EventRaidLeaderboardScrollDataProvider DataProvider { get; }

        /// <summary>Opens the details of the player with this id.</summary>
        public Action<string> ShowPlayer { get; init; } = _ => { };

        public void ShowRewardList()
        {
            if (rewardList is not null)
                views.NavigateTo(rewardList);
        }

        public override void Resume()
        {
            // Must come first, because ShowTime and ShowReward do nothing while this is false.
            isShown = true;
            ShowTime(raids.RemainingEventRaidTimeInSeconds);
            Reload();
            ShowReward(leaderboard.LastEventReward);
        }

        public void Reload()
        {
            // Doesn't wait for the server. A changed own entry that arrives later clears the cache
            // again in ShowOwnEntry.
            leaderboard.Sync();
            DataProvider.ClearCache();
        }

        public override void Pause() => isShown = false;

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            rewardList?.Dispose();
            foreach (var group in LeaderboardGroupsVM)
                group.Dispose();
        }

        /// <summary>Called every frame.</summary>
        void ShowTime(double seconds)
        {
            // Called with 59.9 and then 59.2, it formats the text only once, because both are 59
            // whole seconds.
            if (!isShown || EventTime == (long)seconds)
                return;
            EventTime = (long)seconds;
            IsTimerVisible = seconds > 0;
            if (IsTimerVisible)
                EventTimeText = Stringonicer.FormatTimerUnit(seconds);
        }

        void ShowReward(RankedEventReward? reward)
        {
            // A prize that arrives while the screen is hidden isn't lost: it stays in the
            // leaderboard, and Resume passes it here again.
            if (isShown && reward is not null)
                showReward();
        }

        void SwitchRaid(Raid raid)
        {
            rewardList?.Dispose();
            rewardList = new(Localizer.L(raid.Name), Brackets, Avatars, views);
            // Groups and prizes depend on the raid too, so they are rebuilt even if the own entry
            // is still the same.
            ShowOwnEntry(leaderboard.OwnEntryOrLocal);
        }

        void ShowOwnEntry(EventRaidLeaderboard.Entry own)
        {
            // Must be set before the rest, because OwnRank reads it.
            OwnEntry = new(own, RewardView.VM.ScoreMultiplier);
            // Rank 0 means that the server hasn't ranked the player, so there is no row to pin.
            StickyIndex = OwnRank > 0 ? OwnEntry.Index : -1;
            Rewards = [.. leaderboard.GetRewardForRank(OwnRank)?.RewardConfig.SplitIntoSingularConfigs() ?? []];
            // Each group starts one rank after the previous one ends. Prizes for the ranks 1, 10
            // and -1 give 1 to 1, 2 to 10, and 11 to -1, where -1 means no upper limit.
            LeaderboardGroupsVM =
            [
                .. Brackets.Select((bracket, index) => new EventRaidLeaderboardGroup.VM(
                    index, index == 0 ? 1 : Brackets[index - 1].Rank + 1, bracket.Rank, OwnRank > 0 ? OwnRank : -1)),
            ];
            if (isShown)
                DataProvider.ClearCache();
        }

        /// <summary>
        /// Empty if the raid isn't in the configured list, as with the substitute that Raids uses
        /// when there are no event raids.
        /// </summary>
        IReadOnlyList<RankedEventReward> Brackets => raids.RewardsForRaid(leaderboard.EventRaid.ConfigId) ?? [];
    }
}
