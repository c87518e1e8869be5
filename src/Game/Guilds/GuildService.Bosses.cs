namespace Brindlefog;

/// <summary>The boss of the guild, and the tickets for a fight with it.</summary>
public sealed partial class GuildService
{
    /// <summary>Raised with the kills when the server has answered, or hasn't.</summary>
    public event Action<int>? OnBossFightFinished;

    /// <summary>Raised when the player has knocked a boss down for the last time.</summary>
    public event Action? OnBossFinished;

    /// <summary>Until the next boss is there.</summary>
    public EventTimer BossTimer { get; }

    /// <summary>Until there are new tickets.</summary>
    public EventTimer TicketTimer { get; }

    /// <summary>For the next fight.</summary>
    public FightTicket BossTicket { get; }

    /// <summary>The balance is told by the wallet.</summary>
    public bool HasBossTickets => currencies.GuildBossTickets > 0;

    public int MaxBossTickets => config.Boss?.MaxTickets ?? 0;

    public TimeSpan BossTicketInterval => TimeSpan.FromSeconds(config.Boss?.TicketIntervalSeconds ?? 0);

    /// <summary>What the guild pays to have the next boss at once; less from minute to minute.</summary>
    public int SkipCost => MyGuild?.BossFight is { } boss ? bosses.SkipCost(boss.StartTime, getNow()) : 0;

    /// <summary>The admin does it.</summary>
    public async Task<GuildResult> SkipWaitingForBoss() =>
        !isBanned() && IsUserAdminOfOwnGuild ? await Apply(backend.SkipWaitingForBoss(MyGuild!.Id)) : GuildResult.Refused;

    /// <param name="kills">How often the boss was knocked down in one fight.</param>
    /// <param name="fightNr">The boss that was fought. The guild may have another one by now.</param>
    /// <param name="ticket">What the fight has cost. The player has it back where somebody else was quicker.</param>
    public async Task<GuildResult> SendBossKillResult(int kills, int fightNr, CurrencyData? ticket = null)
    {
        if (isBanned() || MyGuild is not { } guild)
            return GuildResult.Refused;
        var report = requests.Send<DetailedGuildResponse>(PalomirBackend.AddBossKills(guild.Id, fightNr, kills, ticket));
        // Whoever ends it now has won them all the same.
        save();
        var result = await Apply(report);
        OnBossFightFinished?.Invoke(kills);
        if (result == GuildResult.Done && MyGuild?.BossFight is { } boss && boss.FightNr > fightNr)
            Guard.Run(OnBossFinished, nameof(OnBossFinished));
        return result;
    }

    /// <summary>Sends the reports that got no answer, each as the one that it was: none counts twice.</summary>
    public async Task<GuildResult> SendBossKillsAgain()
    {
        await Sync();
        return requests.AreWaiting ? GuildResult.Unanswered : GuildResult.Done;
    }

    /// <summary>Asks for the first boss once the door is big enough for it, and for another when nobody knows this one.</summary>
    async Task UnlockBossFights()
    {
        if (MyGuild is { HasRoomForBosses: true } guild && (guild.BossFight is not { } fight || bosses.Find(fight.BossId) is null))
            await Apply(backend.UnlockBossFight(guild.Id));
    }

    /// <summary>
    /// Every few hours there are as many tickets as one may have, however many are left and however long the player was away.
    /// </summary>
    void GainBossTickets()
    {
        if (config.Boss is not { TicketIntervalSeconds: > 0 } rules)
            return;
        var index = (int)Math.Floor((getNow() - GameTime.ReleaseDate).TotalSeconds / rules.TicketIntervalSeconds);
        if (index != data.Boss.LastTicketIndex)
        {
            data.Boss.LastTicketIndex = index;
            currencies.GuildBossTickets = rules.MaxTickets;
        }
        TicketTimer.Init(GameTime.ReleaseDate.AddSeconds((index + 1L) * rules.TicketIntervalSeconds));
    }
}
