namespace Brindlefog;

public sealed partial class BossBattleResultUI
{
    /// <summary>The result of a fight with the guild's boss. Reports it to the server.</summary>
    [VMView<BossBattleResultUI>(IsOverlay = true)]
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly IViews views;
        readonly Action continueAction;
        readonly TaskCompletionSource shown = new(TaskCreationOptions.RunContinuationsAsynchronously);
        bool isClosed;

        /// <param name="continueAction">Leaves this screen and the battlefield below it.</param>
        public VM(Battle.Result result, Ads ads, Currencies currencies, GuildService guilds, IViews views, Action continueAction)
        {
            (this.guilds, this.views, this.continueAction) = (guilds, views, continueAction);
            CurrentBoss = result.EnemySquad.Boss!;
            Squad = [.. result.OwnSquad.Members.OfType<IBattleAvatar>().Where(member => member.Placement >= 0).OrderBy(member => member.IsDead)];
            WatchAdButtonViewModel = own(WatchAdButton.VM.WithoutFallback(ads, currencies, views, label: "+1", adsFreeLabel: "+1", GiveExtraKill));
            FreeAdTimeViewModel = own(new FreeAdTimeUI.VM(ads));
            observe(guilds, its => UpdateProgress(its.MyGuild));
            Report(result.BossKills, ticket: new(Currency.GuildBossTicket, 1)).Forget();
        }

        public IBoss CurrentBoss { get; }

        /// <summary>The minions that fought, survivors first. Without summoned ones, which have no placement.</summary>
        public IReadOnlyList<IBattleAvatar> Squad { get; }

        /// <summary>How often the player has beaten the boss in this fight, including the extra kill.</summary>
        public int Kills { get; private set => setProperty(ref field, value); }

        /// <summary>How often all members together have beaten it.</summary>
        public int TotalWins { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the guild still fights this boss, so that more kills count.</summary>
        public bool IsBossAlive { get; private set; }

        /// <summary>Whether the player has got the extra kill.</summary>
        public bool HasExtraReward { get; private set; }

        /// <summary>Offered once per fight, while more kills count.</summary>
        public bool IsWatchAdBtnVisible { get; private set => setProperty(ref field, value); }

        /// <summary>One more kill for an advertisement.</summary>
        public WatchAdButton.VM WatchAdButtonViewModel { get; }

        public FreeAdTimeUI.VM FreeAdTimeViewModel { get; }

        public override void Resume() => shown.TrySetResult();

        public override void Close()
        {
            if (isClosed)
                return;
            isClosed = true;
            continueAction();
        }

        public void GiveExtraKill()
        {
            if (!IsWatchAdBtnVisible)
                return;
            HasExtraReward = true;
            UpdateWatchAdButton();
            Report(kills: 1).Forget();
        }

        protected override void onDispose()
        {
            isClosed = true;
        }

        /// <summary>If the guild already has its next boss, this one counts as beaten.</summary>
        void UpdateProgress(Guild? guild)
        {
            var fight = guild?.BossFight;
            IsBossAlive = fight?.FightNr == CurrentBoss.FightNr && guild!.IsBossFightActive;
            if (fight is not null)
                TotalWins = fight.FightNr == CurrentBoss.FightNr ? Math.Min(fight.WonFights, CurrentBoss.KillsRequired) : CurrentBoss.KillsRequired;
            UpdateWatchAdButton();
        }

        void UpdateWatchAdButton() => IsWatchAdBtnVisible = Ads.IsSupportedInBuild && IsBossAlive && !HasExtraReward;

        async Task Report(int kills, CurrencyData? ticket = null)
        {
            Kills += kills;
            var result = await guilds.SendBossKillResult(kills, CurrentBoss.FightNr, ticket);
            // A message must not appear on the battlefield.
            await shown.Task;
            if (result == GuildResult.Done || isClosed)
                return;
            if (result != GuildResult.Unanswered)
                Kills -= kills;
            if (result != GuildResult.Banned)
                ShowError(canRetry: result == GuildResult.Unanswered);
        }

        /// <summary>An unanswered report isn't lost: it is also sent again automatically, and counts once.</summary>
        void ShowError(bool canRetry)
        {
            if (canRetry)
                views.Ask(LC.GUILD_ERROR_TITLE, Localizer.L(LC.CONNECTION_POPUP_DESCRIPTION), LC.POPUP_BUTTON_TRY_AGAIN, () => RetryReport().Forget());
            else if (guilds.MyGuild?.BossFight is { } boss && boss.FightNr > CurrentBoss.FightNr)
                views.ShowMessage(LC.GUILD_BOSS_TOO_LATE_TITLE, Localizer.L(LC.GUILD_BOSS_TOO_LATE_DESCRIPTION));
            else
                views.ShowMessage(LC.GUILD_ERROR_TITLE, Localizer.L(LC.GUILD_ERROR_DESCRIPTION));
        }

        async Task RetryReport()
        {
            if (await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(guilds.ResendBossKills, views) == GuildResult.Unanswered && !isClosed)
                ShowError(canRetry: true);
        }
    }
}
