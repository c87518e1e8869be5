namespace Brindlefog.Server;

/// <summary>
/// The players who were there before the first one came. While a period runs they fight now and
/// then, each at an own pace, so that a ranking has life and somebody new can climb it.
/// They have no PIN: nobody can log in as one of them. Their numbers are below zero, where no player ever gets one.
/// </summary>
sealed class Neighbours(Database database, Configuration configuration, Periods periods, TimeProvider time)
{
    public const int Count = 100;
    const int Leagues = 5;

    /// <summary>Somebody who goes through an event raid from end to end again and again could have more.</summary>
    const int PointsInChallenge = 20_000;
    const int PointsInSeason = 2_500;

    static readonly TimeSpan pause = TimeSpan.FromMinutes(1);

    public async Task MoveIn()
    {
        await configuration.Refresh();
        var looks = new NeighbourLooks(configuration);
        var now = time.GetUtcNow();
        await database.Write(db =>
        {
            var known = db.All($"SELECT id FROM players WHERE id < 0", row => row.GetInt32(0)).ToHashSet();

            // Dressed and armed anew at each start: what there is to choose from is a matter of the configuration.
            for (var index = 0; index < Count; index++)
            {
                if (!known.Contains(NumberOf(index)))
                    Accounts.Add(db, pin: null, RawJson.EmptyObject, now, NumberOf(index));

                // A clock that was ahead would have them come later than they did.
                var squad = looks.Squad(index, (index + 1.0) / Count);
                db.Execute($"""
                    UPDATE players SET created = min(created, {now.ToUnixTimeMilliseconds()}),
                        profile = {looks.Profile(index).Text}, game = {(squad ?? RawJson.EmptyObject).Text}, has_squad = {squad is not null}
                    WHERE id = {NumberOf(index)}
                    """);
            }
        });
    }

    /// <summary>Brings the scores of the neighbours on a board to where they are at the present moment, whoever asked when before.</summary>
    public async Task PlayOn(Board board)
    {
        var now = time.GetUtcNow();
        if (board.Start > now || periods.EndOf(board) is not { } end)
            return;
        var over = end.ToUnixTimeMilliseconds();
        var present = Math.Min(now.ToUnixTimeMilliseconds(), over);
        if (!database.Read(IsDue))
            return;

        await database.Write(db =>
        {
            if (!IsDue(db))
                return;
            var id = Scores.IdOf(db, board);
            for (var index = 0; index < Count; index++)
                Play(db, id, board.Kind, index, Math.Min((now - board.Start) / (end - board.Start), 1), now);
            db.Execute($"UPDATE boards SET refreshed = {present} WHERE id = {id}");
        });

        bool IsDue(Connection db)
        {
            // They took no part in what was over when they moved in.
            if (over <= db.Value<long>($"SELECT min(created) FROM players WHERE id < 0"))
                return false;
            var refreshed = db.Value<long>($"SELECT refreshed FROM boards WHERE kind = {board.Kind} AND start = {board.Name}");
            return present == over ? refreshed != over : Math.Abs(present - refreshed) >= pause.TotalMilliseconds;
        }
    }

    /// <summary>Every neighbour has a fixed number of fights in a period; the later ones in the list are the stronger ones.</summary>
    static void Play(Connection db, long board, BoardKind kind, int index, double progress, DateTimeOffset now)
    {
        var random = new Random(unchecked((int)((board * 7919) + index + 1)));
        var fights = random.Next(20, 100);
        var strength = (index + 1.0) / Count;
        var total = (kind == BoardKind.Challenge ? PointsInChallenge * Math.Pow(strength, 3) : PointsInSeason * Math.Pow(strength, 2))
            * (0.7 + (0.3 * random.NextDouble()));
        var league = kind == BoardKind.Ranked ? index * Leagues / Count : 0;
        Scores.Set(db, board, NumberOf(index), league, Math.Floor(Math.Floor(progress * fights) / fights * total), now);
    }

    public static int NumberOf(int index) => -1 - index;
}
