namespace Brindlefog;

/// <summary>The guild's boss, and the tickets to fight it.</summary>
public sealed partial class GuildService
{
    /// <summary>Raised with the number of kills after they were reported, even if the server didn't answer.</summary>
    public event Action<int>? OnBossFightFinished;

    /// <summary>Raised when the player's kills were the last that a boss needed.</summary>
    public event Action? OnBossFinished;

    /// <summary>Runs until the next boss arrives.</summary>
    public EventTimer BossTimer { get; }

    /// <summary>Runs until there are new tickets.</summary>
    public EventTimer TicketTimer { get; }

    public FightTicket BossTicket { get; }

    /// <summary>Changes are raised by <see cref="Currencies"/>, not here.</summary>
    public bool HasBossTickets => currencies.GuildBossTickets > 0;

    public int MaxBossTickets => config.Boss?.MaxTickets ?? 0;

    public TimeSpan BossTicketInterval => TimeSpan.FromSeconds(config.Boss?.TicketIntervalSeconds ?? 0);

    /// <summary>Diamonds that the guild pays to have the next boss at once. Falls while the guild waits.</summary>
    public int SkipCost => MyGuild?.BossFight is { } boss ? bosses.SkipCost(boss.StartTime, getNow()) : 0;

    /// <summary>Only for the admin.</summary>
    public async Task<GuildResult> SkipWaitingForBoss() =>
        !isBanned() && IsUserAdminOfOwnGuild ? await Apply(backend.SkipWaitingForBoss(MyGuild!.Id)) : GuildResult.Refused;

    /// <param name="kills">How often the boss was beaten in this fight.</param>
    /// <param name="fightNr">The boss that was fought. The guild may already have the next one.</param>
    /// <param name="ticket">What the fight cost. Refunded if the server refuses the report because others were quicker. Null for the extra kill.</param>
    public async Task<GuildResult> SendBossKillResult(int kills, int fightNr, CurrencyData? ticket = null)
    {
        if (isBanned() || MyGuild is not { } guild)
        {
            // The player may have been kicked out during the fight.
            if (ticket is not null)
                currencies.Refund(ticket);
            return GuildResult.Refused;
        }
        var report = requests.Send<DetailedGuildResponse>(PalomirBackend.AddBossKills(guild.Id, fightNr, kills, ticket));
        // Saved now, so that the kills count even if the game is closed before the server answers.
        save();
        var result = await Apply(report);
        OnBossFightFinished?.Invoke(kills);
        if (result == GuildResult.Done && MyGuild?.BossFight is { } boss && boss.FightNr > fightNr)
            SafeInvoker.Run(OnBossFinished, nameof(OnBossFinished));
        return result;
    }

    /// <summary>Sends unanswered reports again under their old ids, so that none counts twice.</summary>
    public async Task<GuildResult> ResendBossKills()
    {
        await Sync();
        return requests.NeedsResend ? GuildResult.Unanswered : GuildResult.Done;
    }

    /// <summary>Requests the first boss once bosses are unlocked, and another one if this game doesn't know the current boss.</summary>
    async Task UnlockBossFights()
    {
        if (MyGuild is { HasUnlockedBossFights: true } guild && (guild.BossFight is not { } fight || bosses.Find(fight.BossId) is null))
            await Apply(backend.UnlockBossFight(guild.Id));
    }

    /// <summary>
    /// Refills the tickets if a new interval has begun since the last refill, however many are left and however long the player was away.
    /// </summary>
    void RefillBossTickets()
    {
        if (config.Boss is not { TicketIntervalSeconds: > 0 } tickets)
            return;
        var index = (int)Math.Floor((getNow() - GameTime.ReleaseDate).TotalSeconds / tickets.TicketIntervalSeconds);
        if (index != data.Boss.LastTicketIndex)
        {
            data.Boss.LastTicketIndex = index;
            currencies.GuildBossTickets = tickets.MaxTickets;
        }
        TicketTimer.Init(GameTime.ReleaseDate.AddSeconds((index + 1L) * tickets.TicketIntervalSeconds));
    }
}
