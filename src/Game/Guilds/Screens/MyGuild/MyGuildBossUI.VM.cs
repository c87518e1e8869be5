namespace Brindlefog;

public sealed partial class MyGuildBossUI
{
    public enum BossState
    {
        /// <summary>The guild doesn't have the bigger door yet.</summary>
        Locked,

        /// <summary>The next boss hasn't arrived yet.</summary>
        Waiting,

        Active,

        /// <summary>Shown for a moment after the last kill.</summary>
        Beaten,

        /// <summary>This game doesn't know the announced boss. The server is asked for another.</summary>
        Unknown,
    }

    /// <summary>The guild's boss, the player's tickets, and how often each member has won.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>Milliseconds for which <see cref="BossState.Beaten"/> is shown.</summary>
        const double BeatenDuration = 6000;

        readonly GuildService guilds;
        readonly GuildDependencies dependencies;
        readonly Action goToImprovements;
        readonly ExclusiveOperation operation;
        BossFight? lastFight;
        bool isVisible;

        /// <param name="goToImprovements">Opens the room where the guild can buy the bigger door.</param>
        public VM(GuildDependencies dependencies, Action goToImprovements)
        {
            (guilds, this.dependencies, this.goToImprovements, operation) = (dependencies.Guilds, dependencies, goToImprovements, new(dependencies.Views));
            observe(guilds, its => Update(its.MyGuild));
            observe(guilds.BossTimer, its => UpdateWait(its.TimeUntilFinished));
            observe(guilds.TicketTimer, its => NextTicketText = Stringonicer.FormatTimerUnit(its.TimeUntilFinished));
            observe(dependencies.Currencies, its => Tickets = its.GuildBossTickets);
            guilds.BossTimer.OnEventOver += Refresh;
        }

        public BossState State { get; private set => setProperty(ref field, value); }

        /// <summary>The current, next or just beaten boss. Null if locked or unknown.</summary>
        public BossConfig<ActionConfig>? Boss { get; private set => setProperty(ref field, value); }

        public string BossNameText => Boss?.Name ?? "";

        public string RewardText => $"+ {Boss?.XpRewardTotal}";

        /// <summary>How often the guild has beaten it.</summary>
        public int WonFights { get; private set => setProperty(ref field, value); }

        public string ProgressText => $"{WonFights} / {Boss?.KillsRequired}";

        public float NormalizedProgress => Boss is null ? 0 : (float)WonFights / Boss.KillsRequired;

        /// <summary>Time until the next boss arrives.</summary>
        public string WaitText { get; private set => setProperty(ref field, value); } = "";

        public string SkipCostText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Whether the guild has enough diamonds to have the boss at once, and the player is the admin.</summary>
        public bool CanSkip { get; private set => setProperty(ref field, value); }

        public string DonateCostText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Whether donating helps: diamonds are missing, or the server plays the admin and waits for any donation.</summary>
        public bool CanDonate { get; private set => setProperty(ref field, value); }

        /// <summary>A localization key. If another player is the admin, a donation alone doesn't call the boss.</summary>
        public string WaitDescription { get; private set => setProperty(ref field, value); } = LC.GUILD_BOSS_UI_WAIT_DESCRIPTION;

        public string SkipDescription { get; private set => setProperty(ref field, value); } = "";

        /// <summary>Whether the player has fewer diamonds than are missing. The button then leads to the shop.</summary>
        public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

        public long Tickets { get; private set => setProperty(ref field, value); }

        /// <summary>Time until there are new tickets.</summary>
        public string NextTicketText { get; private set => setProperty(ref field, value); } = "";

        public string TicketDescriptionText =>
            Localizer.LocalizeFormatted(LC.GUILD_BOSS_TICKETS_DESCRIPTION, guilds.MaxBossTickets, guilds.BossTicketInterval.TotalHours);

        /// <summary>Whether the boss is there and fights are possible.</summary>
        public bool CanStart => State == BossState.Active && dependencies.FightBoss is not null;

        public bool CanGoToImprovements { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the ranking counts all bosses, not only the current one.</summary>
        public bool ShowsTotal { get; private set => setProperty(ref field, value); }

        /// <summary>The admin first, then by wins.</summary>
        public IReadOnlyList<GuildMemberBossFightUI.VM> Members { get; private set => setProperty(ref field, value); } = [];

        public void GoToImprovements() => goToImprovements();

        public void SetupMinions() => dependencies.EditSquad();

        /// <summary>Costs a ticket. If the squad is empty, the player chooses one first.</summary>
        public void TryFight()
        {
            if (!CanStart || guilds.MyGuild?.BossFight is not { } fight)
                return;
            if (dependencies.Avatars.RaidAvatars.Any())
                guilds.BossTicket.TrySpend(() => dependencies.FightBoss!(fight));
            else
                SetupMinions();
        }

        public void SkipWaitingTime() => operation.Run(guilds.SkipWaitingForBoss).Forget();

        public void Donate()
        {
            // The first click of a double click may have been enough.
            if (CanDonate)
                operation.Run(() => guilds.PayForDonationAsync(Missing)).Forget();
        }

        public void UpdateMembers(bool showTotal)
        {
            ShowsTotal = showTotal;
            Members =
            [
                .. guilds.MyGuild?.MembersOnly
                    .OrderByDescending(member => showTotal ? member.WonTotalBossFights : member.WonCurrentBossFights)
                    .ThenByDescending(member => member.LastLoginInTimestamp)
                    .Prepend(guilds.MyGuild.CurrentAdmin)
                    // There may be no admin.
                    .OfType<GuildMember>()
                    .Select(member => new GuildMemberBossFightUI.VM(member, showTotal, guilds, dependencies.ShowPlayer)) ?? [],
            ];
        }

        public override void Resume()
        {
            isVisible = true;
            EndBeatenStateLater();
        }

        public override void Pause() => isVisible = false;

        protected override void onDispose() => guilds.BossTimer.OnEventOver -= Refresh;

        int Balance => guilds.MyGuild?.CurrentBalance ?? 0;

        /// <summary>Diamonds that the guild lacks to have the boss at once. At least 1, so that something can be donated.</summary>
        int Missing => Math.Max(1, guilds.SkipCost - Balance);

        void Refresh() => Update(guilds.MyGuild);

        void Update(Guild? guild)
        {
            var fight = guild?.BossFight;
            if (lastFight is not null && fight?.FightNr > lastFight.FightNr && State == BossState.Active)
            {
                (State, WonFights) = (BossState.Beaten, Boss!.KillsRequired);
                EndBeatenStateLater();
            }
            lastFight = fight;
            CanGoToImprovements = guilds.IsUserAdminOfOwnGuild;
            UpdateMembers(ShowsTotal);
            UpdateWait(guilds.BossTimer.TimeUntilFinished);
            if (State != BossState.Beaten || fight is null)
                ShowFight(guild);
        }

        void ShowFight(Guild? guild)
        {
            var fight = guild?.BossFight;
            Boss = fight is null ? null : dependencies.Bosses.Find(fight.BossId);
            WonFights = fight?.WonFights ?? 0;
            State = fight is null ? BossState.Locked : Boss is null ? BossState.Unknown : guild!.IsBossFightActive ? BossState.Active : BossState.Waiting;
        }

        /// <summary>The time only runs while the room is visible, so that a player who returns from the fight still sees the beaten boss.</summary>
        void EndBeatenStateLater()
        {
            if (!isVisible || State != BossState.Beaten)
                return;
            runDelayed(() =>
            {
                if (State == BossState.Beaten)
                    ShowFight(guilds.MyGuild);
            }, BeatenDuration);
        }

        void UpdateWait(int seconds)
        {
            WaitText = Stringonicer.FormatTimerUnit(seconds);
            var isEnough = guilds.SkipCost <= Balance;
            var admin = guilds.MyGuild?.CurrentAdmin;
            SkipCostText = Localizer.LocalizeFormatted(LC.GUILD_BOSS_UI_SKIP_BUTTON_COST, guilds.SkipCost);
            DonateCostText = Localizer.LocalizeFormatted(LC.GUILD_BOSS_UI_DONATE_BUTTON_COST, Missing);
            CanSkip = isEnough && guilds.IsUserAdminOfOwnGuild;
            CanDonate = !isEnough || admin is { IsNeighbour: true };
            IsTooExpensive = Missing > dependencies.Currencies.Diamonds;
            WaitDescription = isEnough || guilds.IsUserAdminOfOwnGuild || admin is null or { IsNeighbour: true }
                ? LC.GUILD_BOSS_UI_WAIT_DESCRIPTION
                : LC.GUILD_BOSS_UI_LEADER_DECIDES;
            SkipDescription = !isEnough ? Localizer.L(LC.GUILD_BOSS_UI_DONATE_DESCRIPTION)
                : CanSkip || CanDonate ? Localizer.L(LC.GUILD_BOSS_UI_SKIP_DESCRIPTION)
                : $"{Localizer.L(LC.GUILD_BOSS_UI_SKIP_DESCRIPTION)} {Localizer.L(LC.GUILD_IMPROVEMENTS_BUYABLE_MEMBER2)}";
        }
    }
}
