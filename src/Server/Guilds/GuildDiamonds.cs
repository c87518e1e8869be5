/*
 * Moves diamonds into and out of a guild's balance, and logs donations and purchases as guild
 * events. Checks use the Guild snapshot that the caller passes in, while the updates change the
 * stored row, so the snapshot must still match the row at the call and is outdated after it.
 */
namespace Brindlefog.Server;

/// <summary>The guild's diamonds: members donate them, the admin spends them.</summary>
static class GuildDiamonds
{
    /// <summary>More than any player has, and far from an overflow.</summary>
    const int MaxDonation = 1_000_000;

    public static void Donate(Connection db, Guild guild, int player, int amount, DateTimeOffset now)
    {
        // Keeps the balance within an int, as Guild reads it: at 2,147,483,000 diamonds a donation
        // of 647 still fits, and 648 is refused.
        if (amount is <= 0 or > MaxDonation || guild.Diamonds > int.MaxValue - amount)
            throw ApiException.BadRequest("The amount of the donation is invalid.");
        db.Execute($"UPDATE guilds SET diamonds = diamonds + {amount} WHERE id = {guild.Id}");
        // The sum grows, but only the time of the latest donation is kept.
        db.Execute($"UPDATE members SET donated = donated + {amount}, donated_at = {now.ToUnixTimeMilliseconds()} WHERE player = {player}");
        GuildEvent.Add(db, guild.Id, GuildEventKind.Donated, player, amount, now);
    }

    /// <summary>Only the next level of an improvement is for sale, at the configured price.</summary>
    public static void Buy(Connection db, GuildRules rules, Guild guild, int player, string featureId, DateTimeOffset now)
    {
        var level = rules.Progression.GetAvailableLevels(guild.Purchases, now.UtcDateTime).Find(level => level.FeatureID == featureId)
            ?? throw ApiException.Conflict("This improvement isn't for sale now.");
        // Throws if the balance is too low, before the purchase is recorded.
        Pay(db, guild, level.Cost);
        // Buying a feature again updates its row instead of adding one.
        db.Execute($"""
            INSERT INTO purchases(guild, feature, purchased) VALUES({guild.Id}, {featureId}, {now.ToUnixTimeMilliseconds()})
            ON CONFLICT DO UPDATE SET purchased = excluded.purchased, times = times + 1
            """);
        GuildEvent.Add(db, guild.Id, GuildEventKind.Bought, player, level.Cost, now);
    }

    public static void Pay(Connection db, Guild guild, int price)
    {
        if (price > guild.Diamonds)
            throw ApiException.Conflict("The guild doesn't have enough diamonds.");
        db.Execute($"UPDATE guilds SET diamonds = diamonds - {price} WHERE id = {guild.Id}");
    }
}
