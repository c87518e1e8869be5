namespace Brindlefog.Server;

/// <summary>A player's membership in a guild. Nobody has more than one.</summary>
sealed record Member(string Guild, bool IsAdmin, DateTime JoinedAt)
{
    public static Member? Find(Connection db, int player) => db.First(
        $"SELECT guild, is_admin, joined FROM members WHERE player = {player}",
        row => new Member(row.GetString(0), row.GetBoolean(1), TimeStamp.Read(row.GetInt64(2))));

    public static int Count(Connection db, string guild) => db.Value<int>($"SELECT count(*) FROM members WHERE guild = {guild}");

    public static void Add(Connection db, string guild, int player, bool isAdmin, DateTimeOffset now)
    {
        db.Execute($"INSERT INTO members(player, guild, is_admin, joined) VALUES({player}, {guild}, {isAdmin}, {now.ToUnixTimeMilliseconds()})");
        db.Execute($"UPDATE players SET joins = joins + 1 WHERE id = {player}");
        GuildEvent.Add(db, guild, GuildEventKind.Joined, player, amount: 0, now);
    }

    /// <summary>Corrects the times of members who joined in the future, because the clock was ahead.</summary>
    public static void CorrectFutureJoins(Connection db, DateTimeOffset now) =>
        db.Execute($"UPDATE members SET joined = {now.ToUnixTimeMilliseconds()} WHERE joined > {now.ToUnixTimeMilliseconds()}");

    /// <summary>Use this for every way to leave a guild: it also deletes an empty guild. If the admin leaves, the members' games choose another.</summary>
    public static void Remove(Connection db, int player)
    {
        if (Find(db, player) is not { } member)
            return;
        db.Execute($"UPDATE players SET donated = donated + (SELECT donated FROM members WHERE player = {player}) WHERE id = {player}");
        db.Execute($"DELETE FROM members WHERE player = {player}");
        db.Execute($"DELETE FROM guilds WHERE id = {member.Guild} AND NOT EXISTS(SELECT 1 FROM members WHERE guild = {member.Guild})");
    }

    public static void MakeAdmin(Connection db, string guild, int player) =>
        db.Execute($"UPDATE members SET is_admin = (player = {player}) WHERE guild = {guild}");
}
