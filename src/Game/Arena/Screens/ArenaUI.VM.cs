namespace Brindlefog;

public sealed partial class ArenaUI
{
    /// <summary>
    /// Starts fights against other players. The ticket is spent before the opponent is revealed. The rewards for victory and defeat
    /// are both determined before the fight; one of them is paid in the last frame of the fight.
    /// </summary>
    [VMView<ArenaUI>]
    public sealed class VM : ViewModel
    {
        /// <summary>Points are displayed multiplied by this.</summary>
        public const int ScoreMultiplier = RewardView.VM.ScoreMultiplier;

        /// <summary>Milliseconds for which the spotlight searches for an opponent.</summary>
        internal const double MatchmakingTime = 900;

        /// <summary>Seconds between two requests while the server doesn't answer.</summary>
        internal const int RetryInterval = 10;

        readonly Arena arena;
        readonly RaidDependencies dependencies;
        readonly ArenaLeaderboardUI.VM ranking;
        ArenaSeasonRewardPopup.VM? seasonPopup;
        DamageRelay? relay;
        bool isShown;

        /// <param name="dependencies">The same services as for raids, but <see cref="RaidDependencies.EditSquad"/> opens the arena squad.</param>
        public VM(Arena arena, RaidDependencies dependencies, ArenaLeaderboardUI.VM ranking)
        {
            (this.arena, this.dependencies, this.ranking) = (arena, dependencies, ranking);
            TicketDescriptionText = Localizer.LocalizeFormatted(LC.ARENA_TICKETS_DESCRIPTION_NEW, arena.MaxTickets, $"{arena.TicketInterval / 3600}");
            observe(dependencies.Currencies, its => ShowTickets(its.Tickets));
            observe(arena, its => ShowEntry(its.OwnEntry, its.TotalEntriesInCurrentLeague));
            observe(arena, its => UpdateOpponents(its.CurrentOpponents.Count));
            observe(arena, its => ShowTimes(its.RemainingSeasonDuration, its.RemainingTicketDuration));
            observe(arena, its => ShowEndOfSeason(its.LeagueFinishInfo));
        }

        public string TicketText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>True if there are no tickets left.</summary>
        public bool ShouldShowTicketTimer { get; private set => setProperty(ref field, value); }

        public string TicketDescriptionText { get; }

        public string TicketTimerText { get; private set => setProperty(ref field, value); } = "";

        public string SeasonTimerText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Less than ten minutes are left.</summary>
        public bool IsSeasonEnding { get; private set => setProperty(ref field, value); }

        public LeaderboardEntryUI.VM OwnEntryUIVM { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Null until the server has answered.</summary>
        public LeagueChangeSliderUI.VM? LeagueChangeSliderVM { get; private set => setProperty(ref field, value); }

        /// <summary>The player's league from 0 (lowest); -1 until the server has answered.</summary>
        public int League { get; private set => setProperty(ref field, value); } = -1;

        public string LeagueText => League < 0 ? "" : Localizer.LocalizeFormatted(LC.ARENA_LEAGUE, Arena.GetLeagueDisplayNumber(League));

        /// <summary>False while the server doesn't answer.</summary>
        public bool HasOpponents { get; private set => setProperty(ref field, value); }

        /// <summary>Also true without a squad, because <see cref="Fight"/> then asks the player to choose one.</summary>
        public bool CanFight { get; private set => setProperty(ref field, value); }

        /// <summary>The ticket is spent, and the spotlight searches for an opponent.</summary>
        public bool IsMatchmaking { get; private set => setProperty(ref field, value); }

        /// <summary>The running or the last fight.</summary>
        public Battle? CurrentBattle { get; private set => setProperty(ref field, value); }

        public BattleResultUIVM? CurrentBattleResult { get; private set => setProperty(ref field, value); }

        /// <summary>The result of the last fight; null before the first one or if it was abandoned.</summary>
        public bool? HasWon { get; private set; }

        /// <summary>The minions in the gates, chosen again at each visit.</summary>
        public IReadOnlyList<AvatarConfig> GateMinions { get; private set => setProperty(ref field, value); } = [];

        /// <summary>Opens the details of the player with this id.</summary>
        public Action<string> ShowPlayer => ranking.ShowPlayer;

        /// <summary>Starts a fight against a random opponent.</summary>
        public void Fight()
        {
            if (IsMatchmaking)
                return;
            if (!dependencies.Avatars.PvPAvatars.Any())
            {
                dependencies.AskForSquad();
                return;
            }
            if (!HasOpponents)
                return;
            var opponent = arena.CurrentOpponents.GetRandom();
            arena.Ticket.TrySpend(() =>
            {
                IsMatchmaking = true;
                runDelayed(() => StartBattle(opponent), MatchmakingTime);
            });
        }

        public void GoToLeaderboard() => dependencies.Views.NavigateTo(ranking);

        public void GoToSetup() => dependencies.EditSquad();

        public override void Resume()
        {
            isShown = true;
            GateMinions =
            [
                .. dependencies.Avatars.AvatarGenerator.ReceivableConfigs.ShuffledGlobal()
                    .DistinctBy(minion => minion.ShardId).Take(ArenaGates.MinionCount),
            ];
            ShowTimes(arena.RemainingSeasonDuration, arena.RemainingTicketDuration);
            UpdateOpponents(arena.CurrentOpponents.Count);
            // Shows the current local points and name until the server answers.
            if (arena.OwnEntry is null)
                ShowEntry(entry: null, total: 0);
            arena.TrySync();
            ShowEndOfSeason(arena.LeagueFinishInfo);
        }

        public override void Pause() => isShown = false;

        /// <summary>Does nothing while a fight is about to begin.</summary>
        public override void Close()
        {
            if (!IsMatchmaking)
                dependencies.Views.NavigateBack(this);
        }

        protected override void onDispose()
        {
            relay?.Dispose();
            CurrentBattleResult?.Dispose();
            seasonPopup?.Dispose();
        }

        void StartBattle(IOpponentEntry opponent)
        {
            IsMatchmaking = false;
            if (IsDisposed)
                return;
            HasWon = null;
            CurrentBattleResult?.Dispose();
            relay?.Dispose();
            var (squad, enemies, reward) = (arena.PlayerSquad, arena.GetOpponentSquad(opponent), arena.MatchRewardForMe());
            var victory = BattleRewards.ForPvPVictory(reward, arena.CalculateScore(playerIsWinner: true), arena.AdMulti);
            var defeat = BattleRewards.ForPvPDefeat(reward, arena.CalculateScore(playerIsWinner: false), arena.DefeatMulti, arena.AdMulti);
            relay = new DamageRelay(arena, squad, enemies);
            CurrentBattle = dependencies.Battles.StartBattle(
                new BattleSettings(squad, enemies, dependencies.Traps, Backgrounds.COLOSSEUM, (long)arena.MaxFightDuration)
                {
                    Type = BattleType.Arena, Ticket = arena.Ticket, Profiles = new(arena.OwnProfile, opponent.PublicProfile),
                },
                result => Finish(result, opponent, result.IsPlayerWinner ? victory : defeat));
        }

        /// <summary>Pays the reward immediately, so that it is safe even if the game is closed.</summary>
        /// <returns>Opens the result screen.</returns>
        Action Finish(Battle.Result result, IOpponentEntry opponent, BattleRewards reward)
        {
            relay?.Dispose();
            var isWon = result.IsPlayerWinner;
            // The score and the reward are saved together, at the end of this frame.
            arena.FinishBattle(isWon, reward.Score, result.AvatarKills, result.TrapUses);
            arena.Reward(reward);
            HasWon = isWon;
            if (isWon)
                dependencies.RecordWins(1);
            CurrentBattleResult = isWon
                ? new VictoryRewardUI.VM(stageText: "", reward, dependencies.Avatars, continueAction: null, GoBack, canContinue: false)
                : new DefeatRewardUI.VM(stageText: "", reward, dependencies.Avatars, continueAction: null, GoBack, canContinue: false);
            CurrentBattleResult.SetOpponentData(opponent.PublicProfile);
            CurrentBattleResult.OfferAdReward(dependencies.Ads, dependencies.Currencies, dependencies.Rewards, dependencies.Views);
            return () => dependencies.Views.NavigateTo(CurrentBattleResult);
        }

        void GoBack() => dependencies.Views.NavigateBack(typeof(VM));

        void UpdateOpponents(int count)
        {
            HasOpponents = count > 0;
            CanFight = HasOpponents || !dependencies.Avatars.PvPAvatars.Any();
        }

        void ShowTickets(long tickets)
        {
            TicketText = $"{tickets}/{arena.MaxTickets}";
            ShouldShowTicketTimer = tickets == 0;
        }

        void ShowEntry(IArenaLeaderboardEntry? entry, int total)
        {
            OwnEntryUIVM = new(arena.OwnEntryOrLocal, ScoreMultiplier);
            if (entry is null)
                return;
            League = entry.League;
            LeagueChangeSliderVM = new(arena.UpDownPercentage, Arena.NormalizedRank(entry.Rank, total), entry.League, entry.Rank > 0);
        }

        void ShowTimes(TimeSpan season, TimeSpan ticket)
        {
            if (!isShown)
                return;
            SeasonTimerText = Stringonicer.FormatTimerUnit(season);
            IsSeasonEnding = season < TimeSpan.FromMinutes(10);
            TicketTimerText = Stringonicer.FormatTimerUnit(ticket);
            // Retries at intervals while the server doesn't answer.
            if (!HasOpponents && (int)season.TotalSeconds % RetryInterval == 0)
                arena.TrySync();
        }

        void ShowEndOfSeason(ArenaData.LeagueInfo? result)
        {
            if (!isShown || IsMatchmaking || result is not { Score: > 0 } || (seasonPopup is not null && dependencies.Views.IsOnStack(seasonPopup)))
                return;
            seasonPopup?.Dispose();
            dependencies.Views.NavigateTo(seasonPopup = new(arena, result, dependencies.Views) { Minion = dependencies.Avatars.PvPAvatars.FirstOrDefault() });
        }
    }
}
