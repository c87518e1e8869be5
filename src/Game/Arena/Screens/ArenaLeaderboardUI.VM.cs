namespace Brindlefog;

public sealed partial class ArenaLeaderboardUI
{
    /// <summary>The ranking of each league, the player's rank in it and the prize for that rank.</summary>
    [VMView<ArenaLeaderboardUI>]
    public sealed class VM : ViewModel
    {
        readonly Arena arena;
        readonly IViews views;
        ArenaSeasonRewardPopup.VM? rewardPopup;
        RankedEventRewardListDialog.VM? rewardList;
        bool isShown, wasCovered;

        public VM(Arena arena, Avatars avatars, IViews views)
        {
            (this.arena, this.views, Avatars) = (arena, views, avatars);
            observe(arena, its => ShowOwnEntry(its.OwnEntry));
            observe(arena, its => UpdateTime(its.RemainingSeasonDuration));
            observe(arena, its => ShowEndOfSeason(its.LeagueFinishInfo));
        }

        public Avatars Avatars { get; }

        /// <summary>Created when the screen is first opened, because it requests the season in which it was created.</summary>
        public ArenaLeaderboardScrollDataProvider DataProvider => field ??= new(arena);

        public LeaderboardEntryUI.VM OwnEntryVM { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>From 0 (lowest); -1 until the server has answered.</summary>
        public int OwnLeague { get; private set => setProperty(ref field, value); } = -1;

        public int ViewedLeague { get; private set => setProperty(ref field, value); }

        /// <summary>The index of the player's own row; -1 if it isn't in this ranking.</summary>
        public int StickyIndex { get; private set => setProperty(ref field, value); } = -1;

        /// <summary>The prize for the player's rank in the viewed league.</summary>
        public IReadOnlyList<RewardConfig> Rewards { get; private set => setProperty(ref field, value); } = [];

        public string RewardText { get; private set => setProperty(ref field, value); } = "";

        public string TimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Increases with each reload, so that the view scrolls to the top.</summary>
        public int ResumeCount { get; private set => setProperty(ref field, value); }

        /// <summary>Opens the details of the player with this id.</summary>
        public Action<string> ShowPlayer { get; init; } = _ => { };

        public void SwitchLeague(int league)
        {
            ViewedLeague = league;
            if (isShown)
                DataProvider.Switch(arena.CurrentEventTime, league);
            var ownEntry = OwnEntryVM;
            StickyIndex = league == OwnLeague && ownEntry.Rank > 0 ? ownEntry.Index : -1;
            Rewards = [.. arena.EventRewardForLeagueAndRank(league, ownEntry.Rank)?.RewardConfig.SplitIntoSingularConfigs() ?? []];
            RewardText = Localizer.LocalizeFormatted(LC.ARENA_LEAGUE_RANK, Arena.GetLeagueDisplayNumber(league), ownEntry.RankText);
        }

        public void Reload()
        {
            arena.TrySync();
            DataProvider.ClearCache();
            ResumeCount++;
        }

        /// <summary>Lists all prizes of the viewed league.</summary>
        public void ShowRewardList()
        {
            rewardList?.Dispose();
            views.NavigateTo(rewardList = new(Localizer.L($"arena_league_{ViewedLeague}"), arena.EventRewardsForLeague(ViewedLeague), Avatars, views));
        }

        public override void Resume()
        {
            isShown = true;
            ShowTime(arena.RemainingSeasonDuration);
            if (wasCovered)
            {
                SwitchLeague(ViewedLeague);
                arena.TrySync();
            }
            else
            {
                SwitchLeague(Math.Max(0, OwnLeague));
                Reload();
            }
            ShowEndOfSeason(arena.LeagueFinishInfo);
        }

        /// <summary>If another screen was opened on top, this one keeps its state for the return.</summary>
        public override void Pause() => (isShown, wasCovered) = (false, views.IsOnStack(this));

        public override void Close() => views.NavigateBack(this);

        protected override void onDispose()
        {
            rewardList?.Dispose();
            rewardPopup?.Dispose();
        }

        void ShowOwnEntry(IArenaLeaderboardEntry? entry)
        {
            OwnEntryVM = new(arena.OwnEntryOrLocal, ArenaUI.VM.ScoreMultiplier);
            var hasNewLeague = entry is not null && entry.League != OwnLeague;
            OwnLeague = entry?.League ?? -1;
            SwitchLeague(hasNewLeague ? OwnLeague : ViewedLeague);
        }

        void ShowTime(TimeSpan remaining) => TimerText = Stringonicer.FormatTimerUnit(remaining);

        void UpdateTime(TimeSpan remaining)
        {
            if (!isShown)
                return;
            ShowTime(remaining);
            // Retries at intervals while the server doesn't answer.
            if (DataProvider.IsEmpty && (int)remaining.TotalSeconds % ArenaUI.VM.RetryInterval == 0)
                Reload();
        }

        void ShowEndOfSeason(ArenaData.LeagueInfo? result)
        {
            if (!isShown || result is not { Score: > 0 } || (rewardPopup is not null && views.IsOnStack(rewardPopup)))
                return;
            rewardPopup?.Dispose();
            views.NavigateTo(rewardPopup = new(arena, result, views) { Minion = Avatars.PvPAvatars.FirstOrDefault() });
        }
    }
}
