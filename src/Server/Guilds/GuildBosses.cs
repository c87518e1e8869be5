using Brindlefog.Guilds;
using Engine;

namespace Brindlefog.Server;

/// <summary>
/// The boss that a guild fights. Games report kills; the server decides which boss comes when, and for what reward. The columns named
/// "wins" count kills.
/// </summary>
static class GuildBosses
{
    /// <summary>More kills than a fair player can reach in one fight. Higher reports are reduced to this number.</summary>
    const int MaxKills = 200;

    /// <summary>
    /// Announces the first boss, or a new one if the current boss is no longer configured. Games call this until there is
    /// a boss that they know.
    /// </summary>
    /// <param name="rules">The newest ones, so that an outdated game can't replace a boss that the others are fighting.</param>
    public static void Unlock(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is { } current && rules.Bosses.Find(current) is not null)
            return;
        if (!guild.Purchases.Exists(purchase => purchase.ImprovementId.Value == GuildImprovements.BossFights))
            throw ApiException.Forbidden("The guild hasn't bought the boss fights yet.");
        StartCooldown(db, rules, guild, now);
    }

    /// <exception cref="ApiException">Another member has already beaten this boss, or it hasn't come yet.</exception>
    public static void AddKills(Connection db, GuildRules rules, Guild guild, int player, int fight, int kills, DateTimeOffset now)
    {
        if (kills < 0)
            throw ApiException.BadRequest("The number of kills can't be below 0.");
        if (guild.Boss is not { } bossId || fight != guild.Fight)
            throw ApiException.Conflict("This boss has already been defeated.");
        if (guild.BossStart > now.UtcDateTime)
            throw ApiException.Conflict("The boss hasn't arrived yet.");
        if (kills == 0)
            return;
        kills = Math.Min(kills, MaxKills);

        // Until the first kill the members could still see the results of the previous fight.
        if (guild.Kills == 0)
            db.Execute($"UPDATE members SET wins = 0 WHERE guild = {guild.Id}");
        db.Execute($"UPDATE guilds SET wins = wins + {kills} WHERE id = {guild.Id}");
        db.Execute($"UPDATE members SET wins = wins + {kills}, total_wins = total_wins + {kills} WHERE player = {player}");
        GuildEvent.Add(db, guild.Id, GuildEventKind.Fought, player, kills, now);
        var boss = rules.Bosses.Find(bossId);
        if (guild.Kills + kills < boss?.KillsRequired)
            return;

        // A boss that is no longer configured leaves without a reward.
        db.Execute($"UPDATE guilds SET xp = xp + {boss?.XpRewardTotal ?? 0} WHERE id = {guild.Id}");
        GuildEvent.Add(db, guild.Id, GuildEventKind.BossDefeated, player, bossId, now);
        StartCooldown(db, rules, guild, now);
    }

    /// <summary>Spends guild diamonds to skip the wait for the boss.</summary>
    public static void SkipWait(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is null)
            throw ApiException.Conflict("There is no boss to wait for.");
        if (guild.BossStart <= now.UtcDateTime)
            return;
        GuildDiamonds.Pay(db, guild, rules.Bosses.SkipCost(guild.BossStart, now.UtcDateTime));
        db.Execute($"UPDATE guilds SET boss_start = {now.ToUnixTimeMilliseconds()} WHERE id = {guild.Id}");
    }

    /// <summary>Shortens all waits to the configured time. They can be longer if the clock was ahead.</summary>
    public static void CorrectLongWaits(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var latest = now.AddMinutes(rules.Bosses.CooldownMinutes).ToUnixTimeMilliseconds();
        db.Execute($"UPDATE guilds SET boss_start = {latest} WHERE boss_start > {latest}");
    }

    static void StartCooldown(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (rules.Bosses.Bosses.Count == 0)
            throw ApiException.NotFound("This server has no bosses.");
        var next = rules.Bosses.RandomConfig(guild.Boss ?? BossesConfig<object>.NoBoss, RandomGenerator.Shared);
        var start = now.AddMinutes(rules.Bosses.CooldownMinutes).ToUnixTimeMilliseconds();
        db.Execute($"UPDATE guilds SET boss = {next.Id}, boss_start = {start}, fight = fight + 1, wins = 0 WHERE id = {guild.Id}");
    }
}
