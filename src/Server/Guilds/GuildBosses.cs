using Brindlefog.Guilds;
using Engine;

namespace Brindlefog.Server;

/// <summary>The boss that a guild fights. The games fight and report their kills; who comes when, and what for, is decided here.</summary>
static class GuildBosses
{
    /// <summary>Nobody honest gets further in one fight. More than that counts as so many.</summary>
    const int MostKills = 200;

    /// <summary>
    /// Announces the first boss, or another for one who exists no longer. Every member's game asks for that until there is one that it knows.
    /// </summary>
    /// <param name="rules">The newest: an old game sends nobody away whom the others fight.</param>
    public static void Unlock(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is { } current && rules.Bosses.Find(current) is not null)
            return;
        if (!guild.Purchases.Exists(purchase => purchase.ImprovementId.Value == GuildImprovements.BossFights))
            throw Refusal.Forbidden("Bosses don't fit through the door of this guild.");
        Announce(db, rules, guild, now);
    }

    /// <exception cref="Refusal">The boss is gone: somebody else was quicker.</exception>
    public static void AddKills(Connection db, GuildRules rules, Guild guild, int player, int fight, int kills, DateTimeOffset now)
    {
        if (kills < 0)
            throw Refusal.BadRequest("Nobody has fewer kills than none.");
        if (guild.Boss is not { } bossId || fight != guild.Fight)
            throw Refusal.Conflict("Somebody else has beaten this boss.");
        if (guild.BossStart > now.UtcDateTime)
            throw Refusal.Conflict("The boss isn't there yet.");
        if (kills == 0)
            return;
        kills = Math.Min(kills, MostKills);

        // Until now the members looked at who had beaten the one before.
        if (guild.Wins == 0)
            db.Execute($"UPDATE members SET wins = 0 WHERE guild = {guild.Id}");
        db.Execute($"UPDATE guilds SET wins = wins + {kills} WHERE id = {guild.Id}");
        db.Execute($"UPDATE members SET wins = wins + {kills}, total_wins = total_wins + {kills} WHERE player = {player}");
        News.Note(db, guild.Id, NewsKind.Fought, player, kills, now);
        var boss = rules.Bosses.Find(bossId);
        if (guild.Wins + kills < boss?.KillsRequired)
            return;

        // One who isn't configured any more makes room without a reward.
        db.Execute($"UPDATE guilds SET xp = xp + {boss?.XpRewardTotal ?? 0} WHERE id = {guild.Id}");
        News.Note(db, guild.Id, NewsKind.Beaten, player, bossId, now);
        Announce(db, rules, guild, now);
    }

    /// <summary>The guild pays for not having to wait.</summary>
    public static void Wake(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (guild.Boss is null)
            throw Refusal.Conflict("There is no boss to wait for.");
        if (guild.BossStart <= now.UtcDateTime)
            return;
        GuildPurse.Pay(db, guild, rules.Bosses.SkipCost(guild.BossStart, now.UtcDateTime));
        db.Execute($"UPDATE guilds SET boss_start = {now.ToUnixTimeMilliseconds()} WHERE id = {guild.Id}");
    }

    /// <summary>None sleeps longer than one who is announced now.</summary>
    public static void WakeInTime(Connection db, GuildRules rules, DateTimeOffset now)
    {
        var latest = now.AddMinutes(rules.Bosses.CooldownMinutes).ToUnixTimeMilliseconds();
        db.Execute($"UPDATE guilds SET boss_start = {latest} WHERE boss_start > {latest}");
    }

    static void Announce(Connection db, GuildRules rules, Guild guild, DateTimeOffset now)
    {
        if (rules.Bosses.Bosses.Count == 0)
            throw Refusal.NotFound("This server has no bosses.");
        var next = rules.Bosses.RandomConfig(guild.Boss ?? BossesConfig<object>.NoBoss, RandomGenerator.Shared);
        var start = now.AddMinutes(rules.Bosses.CooldownMinutes).ToUnixTimeMilliseconds();
        db.Execute($"UPDATE guilds SET boss = {next.Id}, boss_start = {start}, fight = fight + 1, wins = 0 WHERE id = {guild.Id}");
    }
}
