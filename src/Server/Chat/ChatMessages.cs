using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>The messages of the guild chats. Sender, profile and time come from the server, not from the games.</summary>
static class ChatMessages
{
    const int MaxStoredPerGuild = 500;

    /// <summary>One in this many new messages also deletes old ones, so that the others don't wait for that.</summary>
    const int DeletionInterval = 50;

    /// <param name="now">Stored as a later time if needed, so that each message of a guild is later than the previous one. Games sort by it.</param>
    /// <returns>The id of the message.</returns>
    public static long Add(Connection db, string guild, int player, string text, DateTimeOffset now)
    {
        var id = db.Value<long>($"""
            INSERT INTO messages(guild, player, text, sent)
            SELECT {guild}, {player}, {text},
                max({now.ToUnixTimeMilliseconds()}, ifnull((SELECT sent + 1 FROM messages WHERE guild = {guild} ORDER BY id DESC LIMIT 1), 0))
            RETURNING id
            """);
        if (id % DeletionInterval == 0)
        {
            db.Execute($"""
                DELETE FROM messages WHERE guild = {guild}
                AND id <= (SELECT id FROM messages WHERE guild = {guild} ORDER BY id DESC LIMIT 1 OFFSET {MaxStoredPerGuild})
                """);
        }
        return id;
    }

    /// <summary>The newest messages, in the order in which they were sent.</summary>
    public static List<object> Last(Connection db, string guild, int limit, DateTimeOffset? before)
    {
        var end = before?.ToUnixTimeMilliseconds() ?? long.MaxValue;
        var messages = db.All(
            $"""
            SELECT messages.id, guild, player, text, sent, profile FROM messages LEFT JOIN players ON players.id = player
            WHERE guild = {guild} AND sent < {end} ORDER BY messages.id DESC LIMIT {limit}
            """,
            Describe);
        messages.Reverse();
        return messages;
    }

    public static byte[] CreatePacket(Connection db, long id) => Packet.Event("message", db.First(
        $"SELECT messages.id, guild, player, text, sent, profile FROM messages LEFT JOIN players ON players.id = player WHERE messages.id = {id}", Describe)!);

    /// <summary>
    /// How many of the guild's last 50 messages are from the player and were sent within <paramref name="span"/> of now. Messages
    /// further in the future come from a clock that was ahead. If they counted, the player couldn't write until that time has come.
    /// </summary>
    public static int CountRecent(Connection db, string guild, int player, TimeSpan span, DateTimeOffset now) => db.Value<int>($"""
        SELECT count(*) FROM (SELECT player, sent FROM messages WHERE guild = {guild} ORDER BY id DESC LIMIT 50)
        WHERE player = {player} AND abs(sent - {now.ToUnixTimeMilliseconds()}) < {(long)span.TotalMilliseconds}
        """);

    /// <returns>The player who wrote the message, or null if there is no such message.</returns>
    public static int? Report(Connection db, string guild, long id, int reporter, DateTimeOffset now)
    {
        db.Execute($"""
            INSERT OR IGNORE INTO message_reports(message, reporter, player, text, reported)
            SELECT id, {reporter}, player, text, {now.ToUnixTimeMilliseconds()} FROM messages WHERE id = {id} AND guild = {guild}
            """);
        return db.Value<int?>($"SELECT player FROM messages WHERE id = {id} AND guild = {guild}");
    }

    static object Describe(SqliteDataReader row) => new
    {
        messageID = row.GetInt64(0).ToString(CultureInfo.InvariantCulture),
        userID = row.GetString(2),
        room = row.GetString(1),
        message = row.GetString(3),
        userProfile = row.IsDBNull(5) ? RawJson.EmptyObject : new RawJson(row.GetFieldValue<byte[]>(5)),
        timestamp = TimeStamp.Read(row.GetInt64(4)),
    };
}
