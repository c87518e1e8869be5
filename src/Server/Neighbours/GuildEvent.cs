namespace Brindlefog.Server;

/// <summary>An event in a guild that neighbours may comment on.</summary>
/// <param name="Amount">Diamonds, kills or the id of a boss, depending on the kind.</param>
sealed record GuildEvent(string Guild, GuildEventKind Kind, int Player, int Amount, DateTimeOffset HappenedAt)
{
    public static void Add(Connection db, string guild, GuildEventKind kind, int player, int amount, DateTimeOffset now) =>
        db.Execute($"INSERT INTO news(guild, kind, player, amount, happened) VALUES({guild}, {kind}, {player}, {amount}, {now.ToUnixTimeMilliseconds()})");

    public static bool HasAny(Connection db) => db.Value<bool>($"SELECT EXISTS(SELECT 1 FROM news)");

    /// <summary>Corrects the times of events in the future, because the clock was ahead.</summary>
    public static void CorrectFutureTimes(Connection db, DateTimeOffset now) =>
        db.Execute($"UPDATE news SET happened = {now.ToUnixTimeMilliseconds()} WHERE happened > {now.ToUnixTimeMilliseconds()}");

    public static List<GuildEvent> TakeAll(Connection db)
    {
        var events = db.All(
            $"SELECT guild, kind, player, amount, happened FROM news ORDER BY id",
            row => new GuildEvent(
                row.GetString(0), (GuildEventKind)row.GetInt32(1), row.GetInt32(2), row.GetInt32(3),
                DateTimeOffset.FromUnixTimeMilliseconds(row.GetInt64(4))));
        db.Execute($"DELETE FROM news");
        return events;
    }
}
