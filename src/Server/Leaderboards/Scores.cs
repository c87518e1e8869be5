using Microsoft.Data.Sqlite;

namespace Brindlefog.Server;

/// <summary>
/// The entries of all leaderboards. Of two equal scores, the one that was reached first ranks higher. Entries of banned players are hidden
/// from the lists and don't count for the ranks of others, but are kept in case the ban is lifted.
/// </summary>
static class Scores
{
    /// <summary>Opponents are chosen from at least this many players with the nearest scores.</summary>
    const int MinCandidates = 20;

    public static int Count(Connection db, Leaderboard leaderboard, int league) => db.Value<int>($"""
        SELECT count(*) FROM entries JOIN boards ON boards.id = board
        WHERE kind = {leaderboard.Kind} AND start = {leaderboard.Name} AND league = {league} AND hidden = 0
        """);

    public static List<object> Page(Connection db, Leaderboard leaderboard, int league, int offset, int limit)
    {
        var index = offset;
        // Select the page first, so that only its players are looked up.
        return db.All<object>(
            $"""
            SELECT page.player, score, profile FROM (
                SELECT player, score, since FROM entries
                WHERE board = (SELECT id FROM boards WHERE kind = {leaderboard.Kind} AND start = {leaderboard.Name}) AND league = {league} AND hidden = 0
                ORDER BY score DESC, since, player LIMIT {limit} OFFSET {offset}) AS page
            JOIN players ON players.id = page.player
            ORDER BY score DESC, since, page.player
            """,
            row => new
            {
                userID = row.GetString(0),
                score = row.GetDouble(1),
                rank = index + 1,
                index = index++,
                publicProfile = new RawJson(row.GetFieldValue<byte[]>(2)),
            });
    }

    public static Standing? Of(Connection db, Leaderboard leaderboard, int player) => FindId(db, leaderboard) is { } id ? Of(db, id, player) : null;

    /// <summary>Ignores leaderboards in the future, which can exist if the clock was ahead.</summary>
    public static Leaderboard? LatestLeaderboardOf(Connection db, LeaderboardKind kind, int player, DateTimeOffset now) => db.First(
        $"""
        SELECT start FROM entries JOIN boards ON boards.id = board
        WHERE player = {player} AND kind = {kind} AND start <= {Leaderboard.NameOf(now)} ORDER BY start DESC LIMIT 1
        """,
        row => Leaderboard.Parse(kind, row.GetString(0)));

    /// <summary>
    /// Random players with a score near the player's own, so that a new player starts against the weakest. Prefers those who
    /// have published a squad.
    /// </summary>
    public static List<object> Opponents(Connection db, Leaderboard leaderboard, int league, int player, int size)
    {
        if (FindId(db, leaderboard) is not { } id)
            return [];
        var candidates = Math.Max(size, MinCandidates);
        var score = db.Value<double?>($"SELECT score FROM entries WHERE board = {id} AND player = {player} AND league = {league}") ?? 0;
        return db.All<object>(
            $"""
            SELECT player, profile, game FROM (
                SELECT player FROM (
                    SELECT player, row_number() OVER (ORDER BY score, since DESC, player DESC) AS distance FROM (
                        SELECT player, score, since FROM entries WHERE board = {id} AND league = {league} AND hidden = 0 AND score > {score}
                        ORDER BY score, since DESC, player DESC LIMIT {candidates})
                    UNION ALL
                    SELECT player, row_number() OVER (ORDER BY since DESC, player DESC) FROM (
                        SELECT player, since FROM entries WHERE board = {id} AND league = {league} AND hidden = 0 AND score = {score} AND player <> {player}
                        ORDER BY since DESC, player DESC LIMIT {candidates})
                    UNION ALL
                    SELECT player, row_number() OVER (ORDER BY score DESC, since, player) FROM (
                        SELECT player, score, since FROM entries WHERE board = {id} AND league = {league} AND hidden = 0 AND score < {score}
                        ORDER BY score DESC, since, player LIMIT {candidates}))
                ORDER BY distance LIMIT {candidates})
            JOIN players ON players.id = player
            ORDER BY has_squad DESC, random() LIMIT {size}
            """,
            Opponent);

        static object Opponent(SqliteDataReader row) => new
        {
            userID = row.GetString(0),
            publicProfile = new RawJson(row.GetFieldValue<byte[]>(1)),
            publicGameData = new RawJson(row.GetFieldValue<byte[]>(2)),
        };
    }

    public static void Set(Connection db, long board, int player, int league, double score, DateTimeOffset now) => db.Execute($"""
        INSERT INTO entries(board, player, league, score, since) VALUES({board}, {player}, {league}, {score}, {now.ToUnixTimeMilliseconds()})
        ON CONFLICT DO UPDATE SET league = excluded.league, score = excluded.score, since = excluded.since
        WHERE score <> excluded.score OR league <> excluded.league
        """);

    /// <summary>Like <see cref="Set"/>, but never lowers a score within a league, because an older total may arrive late.</summary>
    public static void Raise(Connection db, long board, int player, int league, double score, DateTimeOffset now) => db.Execute($"""
        INSERT INTO entries(board, player, league, score, since) VALUES({board}, {player}, {league}, {score}, {now.ToUnixTimeMilliseconds()})
        ON CONFLICT DO UPDATE SET league = excluded.league, score = excluded.score, since = excluded.since
        WHERE excluded.score > score OR league <> excluded.league
        """);

    public static long? FindId(Connection db, Leaderboard leaderboard) =>
        db.Value<long?>($"SELECT id FROM boards WHERE kind = {leaderboard.Kind} AND start = {leaderboard.Name}");

    public static long GetOrCreateId(Connection db, Leaderboard leaderboard)
    {
        db.Execute($"INSERT OR IGNORE INTO boards(kind, start) VALUES({leaderboard.Kind}, {leaderboard.Name})");
        return FindId(db, leaderboard)!.Value;
    }

    /// <summary>Higher scores and equal ones are counted separately, because each is one range of the index.</summary>
    static Standing? Of(Connection db, long board, int player) => db.First(
        $"""
        SELECT start, mine.league, mine.score,
            (SELECT count(*) FROM entries AS other WHERE other.board = mine.board AND other.league = mine.league AND other.hidden = 0 AND other.score > mine.score)
            + (SELECT count(*) FROM entries AS other WHERE other.board = mine.board AND other.league = mine.league AND other.hidden = 0 AND other.score = mine.score
                AND (other.since, other.player) < (mine.since, mine.player))
        FROM entries AS mine JOIN boards ON boards.id = mine.board
        WHERE mine.board = {board} AND mine.player = {player}
        """,
        row => new Standing(row.GetString(0), row.GetInt32(1), row.GetDouble(2), row.GetInt32(3)));
}
