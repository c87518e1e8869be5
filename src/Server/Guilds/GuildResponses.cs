/*
 * Builds the guild objects that responses send as JSON, either one guild with detailed members or
 * a page of the ranking with brief ones. Both ways end in Describe, which gets the member query as
 * a function and reads the guild's columns by position. So the two SELECT lists must keep the same
 * columns in the same order, and a change to one needs the same change in the other and in
 * Describe.
 */
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>The JSON of guilds in responses. The list is the ranking: by experience, and the older guild first if that is equal.</summary>
static class GuildResponses
{
    /// <summary>Null if there is no such guild.</summary>
    public static object? Find(Connection db, string? id, DateTimeOffset now) => db.First(
        $"SELECT id, name, creator, created, xp, profile, quest, diamonds, boss, boss_start, fight, wins FROM guilds WHERE id = {id}",
        row => Describe(db, row, (db, guild) => DetailedMembers(db, guild, now)));

    /// <summary>The response to a change. Empty if the guild was deleted with its last member.</summary>
    public static object FindOrEmpty(Connection db, string? id, DateTimeOffset now) => Find(db, id, now) ?? new
    {
        guildID = id ?? "",
        members = Array.Empty<object>(),
        diamondFeaturePurchases = Array.Empty<object>(),
    };

    /// <summary>
    /// The count covers all guilds, not just the page: offset 20 and limit 10 return ranks 21 to 30
    /// beside the full number. The id as the last sort key keeps the order fixed when experience
    /// and creation time are equal, so that a guild doesn't jump between pages.
    /// </summary>
    public static object List(Connection db, int offset, int limit) => new
    {
        numberGuilds = db.Value<int>($"SELECT count(*) FROM guilds"),
        guilds = db.All(
            $"""
            SELECT id, name, creator, created, xp, profile, quest, diamonds, boss, boss_start, fight, wins FROM guilds
            ORDER BY xp DESC, created, id LIMIT {limit} OFFSET {offset}
            """,
            row => Describe(db, row, Members)),
    };

    /// <summary>
    /// Ids are read as text although Guild reads the creator as a number, so the JSON has them as
    /// strings. Without a boss, column 8 is NULL and the whole bossFight is null. Its wonFights is
    /// the number of kills in the current fight.
    /// </summary>
    static object Describe(Connection db, SqliteDataReader row, Func<Connection, string, List<object>> members) => new
    {
        guildID = row.GetString(0),
        name = row.GetString(1),
        creatorID = row.GetString(2),
        createdAt = TimeStamp.Read(row.GetInt64(3)),
        xp = row.GetInt64(4),
        publicProfile = new RawJson(row.GetFieldValue<byte[]>(5)),
        members = members(db, row.GetString(0)),
        currentQuest = row.GetInt64(6),
        diamondBalance = row.GetInt32(7),
        diamondFeaturePurchases = db.All(
            $"SELECT feature, purchased, times FROM purchases WHERE guild = {row.GetString(0)} ORDER BY purchased, feature",
            purchase => new { featureId = purchase.GetString(0), purchasedAt = TimeStamp.Read(purchase.GetInt64(1)), purchaseCounter = purchase.GetInt32(2) }),
        bossFight = row.IsDBNull(8)
            ? null
            : new { startTime = TimeStamp.Read(row.GetInt64(9)), bossId = row.GetInt32(8), fightCount = row.GetInt32(10), wonFights = row.GetInt32(11) },
    };

    static List<object> Members(Connection db, string guild) => db.All<object>(
        $"SELECT player, is_admin, joined FROM members WHERE guild = {guild} ORDER BY joined, player",
        row => new { userID = row.GetString(0), role = row.GetInt32(1), joinedAt = TimeStamp.Read(row.GetInt64(2)) });

    /// <summary>The kills of the last fight stay visible until the next boss arrives.</summary>
    static List<object> DetailedMembers(Connection db, string guild, DateTimeOffset now) => db.All<object>(
        $"""
        SELECT player, is_admin, joined, seen, players.profile, players.donated, members.donated, donated_at,
            iif(guilds.wins > 0 OR boss_start > {now.ToUnixTimeMilliseconds()}, members.wins, 0), total_wins
        FROM members JOIN players ON players.id = player JOIN guilds ON guilds.id = guild WHERE guild = {guild} ORDER BY joined, player
        """,
        row => new
        {
            lastLoginAt = TimeStamp.Read(row.GetInt64(3)),
            user = new { userID = row.GetString(0), publicProfile = new RawJson(row.GetFieldValue<byte[]>(4)) },
            userGuildData = new { userID = row.GetString(0), role = row.GetInt32(1), joinedAt = TimeStamp.Read(row.GetInt64(2)) },
            diamondDonations = Donations(row).ToList(),
            wonCurrentBossFights = row.GetInt32(8),
            wonTotalBossFights = row.GetInt32(9),
        });

    /// <summary>One sum for former guilds and one for this guild. Games tell them apart by whether the player had joined.</summary>
    static IEnumerable<object> Donations(SqliteDataReader row)
    {
        // Dated one millisecond before the player joined, which marks it as the sum for former
        // guilds: joined at 5000 gives 4999. Sums are stored as long but sent as int, so
        // 3,000,000,000 becomes 2,147,483,647. The caller must list the results while the reader
        // is still on this row, because they are read from it lazily.
        if (row.GetInt64(5) > 0)
            yield return new { amount = (int)Math.Min(row.GetInt64(5), int.MaxValue), donatedAt = TimeStamp.Read(row.GetInt64(2) - 1) };
        // Donate sets this sum and its time together, so the time is only read once there is a
        // donation.
        if (row.GetInt64(6) > 0)
            yield return new { amount = (int)Math.Min(row.GetInt64(6), int.MaxValue), donatedAt = TimeStamp.Read(row.GetInt64(7)) };
    }
}
