namespace Brindlefog;

public sealed partial class MyGuildBossUI
{
    /// <summary>How it stands between the guild and its boss.</summary>
    public enum BossState
    {
        /// <summary>The door is too small.</summary>
        Locked,

        /// <summary>The next one is still to come.</summary>
        Waiting,

        Active,

        /// <summary>The last one has just given up.</summary>
        Beaten,

        /// <summary>Nobody here knows the one that was announced. The server sends another.</summary>
        Unknown,
    }

    /// <summary>The boss of the guild, the player's tickets, and who hits how often.</summary>
    public sealed class VM : ViewModel
    {
        /// <summary>Milliseconds for which the guild enjoys the sight.</summary>
        const double Triumph = 6000;

        readonly GuildService guilds;
        readonly GuildSurroundings around;
        readonly Action goToImprovements;
        readonly Errands errands;
        BossFight? lastFight;
        bool isSeen;

        /// <param name="goToImprovements">Where the door can be made bigger.</param>
        public VM(GuildSurroundings around, Action goToImprovements)
        {
            (guilds, this.around, this.goToImprovements, errands) = (around.Guilds, around, goToImprovements, new(around.Views));
            follow(guilds, its => Update(its.MyGuild));
            follow(guilds.BossTimer, its => ShowWait(its.TimeUntilFinished));
            follow(guilds.TicketTimer, its => NextTicketText = Stringonicer.FormatTimerUnit(its.TimeUntilFinished));
            follow(around.Currencies, its => Tickets = its.GuildBossTickets);
            guilds.BossTimer.OnEventOver += Refresh;
        }

        public BossState State { get; private set => setProperty(ref field, value); }

        /// <summary>The one that is there, that comes next, or that was just beaten; none while the door is too small, or the guild waits for another.</summary>
        public BossConfig<ActionConfig>? Boss { get; private set => setProperty(ref field, value); }

        public string BossNameText => Boss?.Name ?? "";

        public string RewardText => $"+ {Boss?.XpRewardTotal}";

        /// <summary>How often the guild has knocked it down.</summary>
        public int WonFights { get; private set => setProperty(ref field, value); }

        public string ProgressText => $"{WonFights} / {Boss?.KillsRequired}";

        public float NormalizedProgress => Boss is null ? 0 : (float)WonFights / Boss.KillsRequired;

        /// <summary>Until the next boss is there.</summary>
        public string WaitText { get; private set => setProperty(ref field, value); } = "";

        public string SkipCostText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>There is enough in the pot to have the boss at once, and the player decides about it.</summary>
        public bool CanSkip { get; private set => setProperty(ref field, value); }

        public string DonateCostText { get; private set => setProperty(ref field, value); } = "";

        /// <summary>There isn't, or a neighbour leads, who wakes the boss as soon as somebody gives.</summary>
        public bool CanDonate { get; private set => setProperty(ref field, value); }

        /// <summary>A key of the texts. Where another player leads, a gift doesn't wake anybody yet.</summary>
        public string WaitDescription { get; private set => setProperty(ref field, value); } = LC.GUILD_BOSS_UI_WAIT_DESCRIPTION;

        public string SkipDescription { get; private set => setProperty(ref field, value); } = "";

        /// <summary>The player hasn't what is missing, and is shown where to get more.</summary>
        public bool IsTooDear { get; private set => setProperty(ref field, value); }

        public long Tickets { get; private set => setProperty(ref field, value); }

        /// <summary>Until there are new tickets.</summary>
        public string NextTicketText { get; private set => setProperty(ref field, value); } = "";

        public string TicketDescriptionText => Localizer.LocalizeFormatted(LC.GUILD_BOSS_TICKETS_DESCRIPTION, guilds.MaxBossTickets, guilds.BossTicketInterval.TotalHours);

        /// <summary>Whether there is somebody to fight, and somewhere to do it.</summary>
        public bool CanStart => State == BossState.Active && around.FightBoss is not null;

        public bool CanGoToImprovements { get; private set => setProperty(ref field, value); }

        /// <summary>Whether the ranking counts the wins over all bosses.</summary>
        public bool ShowsTotal { get; private set => setProperty(ref field, value); }

        /// <summary>The admin first, if there is one, then who has won most.</summary>
        public IReadOnlyList<GuildMemberBossFightUI.VM> Members { get; private set => setProperty(ref field, value); } = [];

        public void GoToImprovements() => goToImprovements();

        public void SetupMinions() => around.EditSquad();

        /// <summary>For a ticket. Without anybody to send, the player chooses somebody first.</summary>
        public void TryFight()
        {
            if (!CanStart || guilds.MyGuild?.BossFight is not { } fight)
                return;
            if (around.Avatars.RaidAvatars.Any())
                guilds.BossTicket.TrySpend(() => around.FightBoss!(fight));
            else
                SetupMinions();
        }

        public void SkipWaitingTime() => errands.Run(guilds.SkipWaitingForBoss).Forget();

        public void Donate()
        {
            // The first of two clicks may have been enough.
            if (CanDonate)
                errands.Run(() => guilds.PayForDonationAsync(Missing)).Forget();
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
                    .OfType<GuildMember>()
                    .Select(member => new GuildMemberBossFightUI.VM(member, showTotal, guilds)) ?? [],
            ];
        }

        public override void Resume()
        {
            isSeen = true;
            EndTriumph();
        }

        public override void Pause() => isSeen = false;

        protected override void onDispose() => guilds.BossTimer.OnEventOver -= Refresh;

        int Pot => guilds.MyGuild?.CurrentBalance ?? 0;

        /// <summary>Of what it costs to have the boss at once.</summary>
        int Missing => Math.Max(1, guilds.SkipCost - Pot);

        void Refresh() => Update(guilds.MyGuild);

        void Update(Guild? guild)
        {
            var fight = guild?.BossFight;
            if (lastFight is not null && fight?.FightNr > lastFight.FightNr && State == BossState.Active)
            {
                (State, WonFights) = (BossState.Beaten, Boss!.KillsRequired);
                EndTriumph();
            }
            lastFight = fight;
            CanGoToImprovements = guilds.IsUserAdminOfOwnGuild;
            UpdateMembers(ShowsTotal);
            ShowWait(guilds.BossTimer.TimeUntilFinished);
            if (State != BossState.Beaten || fight is null)
                ShowFight(guild);
        }

        void ShowFight(Guild? guild)
        {
            var fight = guild?.BossFight;
            Boss = fight is null ? null : around.Bosses.Find(fight.BossId);
            WonFights = fight?.WonFights ?? 0;
            State = fight is null ? BossState.Locked : Boss is null ? BossState.Unknown : guild!.IsBossFightActive ? BossState.Active : BossState.Waiting;
        }

        /// <summary>Who comes from the last fight still sees who has lost.</summary>
        void EndTriumph()
        {
            if (!isSeen || State != BossState.Beaten)
                return;
            runDelayed(() =>
            {
                if (State == BossState.Beaten)
                    ShowFight(guilds.MyGuild);
            }, Triumph);
        }

        void ShowWait(int remaining)
        {
            WaitText = Stringonicer.FormatTimerUnit(remaining);
            var isEnough = guilds.SkipCost <= Pot;
            var leader = guilds.MyGuild?.CurrentAdmin;
            SkipCostText = Localizer.LocalizeFormatted(LC.GUILD_BOSS_UI_SKIP_BUTTON_COST, guilds.SkipCost);
            DonateCostText = Localizer.LocalizeFormatted(LC.GUILD_BOSS_UI_DONATE_BUTTON_COST, Missing);
            CanSkip = isEnough && guilds.IsUserAdminOfOwnGuild;
            CanDonate = !isEnough || leader is { IsNeighbour: true };
            IsTooDear = Missing > around.Currencies.Diamonds;
            WaitDescription = isEnough || guilds.IsUserAdminOfOwnGuild || leader is not { IsNeighbour: false } ? LC.GUILD_BOSS_UI_WAIT_DESCRIPTION : LC.GUILD_BOSS_UI_LEADER_DECIDES;
            SkipDescription = !isEnough ? Localizer.L(LC.GUILD_BOSS_UI_DONATE_DESCRIPTION)
                : CanSkip || CanDonate ? Localizer.L(LC.GUILD_BOSS_UI_SKIP_DESCRIPTION)
                : $"{Localizer.L(LC.GUILD_BOSS_UI_SKIP_DESCRIPTION)} {Localizer.L(LC.GUILD_IMPROVEMENTS_BUYABLE_MEMBER2)}";
        }
    }
}
