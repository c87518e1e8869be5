namespace Brindlefog.Server;

/// <summary>
/// Carries out what players ask to change, each request once: a game that got no answer sends the
/// same request again and then receives the first answer. The answer is committed together with the
/// change, so this also holds when the server was killed in between.
/// </summary>
sealed class Writes(Database database, Uptime uptime)
{
    const int MostDone = 200_000;

    static readonly TimeSpan remembered = TimeSpan.FromHours(1);

    /// <summary>Answers age only while the server runs: the clock may have been changed since the last start.</summary>
    readonly long start = database.Read(db => db.Value<long>($"SELECT max(answered) FROM answers")) - (long)uptime.Now.TotalMilliseconds;

    public async Task<Answer> Once(Caller caller, Func<Connection, object> work) => new(await database.Write(db =>
    {
        if (caller.RequestKey is null)
            return Carry(db, caller, work);

        var now = start + (long)uptime.Now.TotalMilliseconds;
        var oldest = now - (long)remembered.TotalMilliseconds;
        var known = db.Value<byte[]>($"SELECT answer FROM answers WHERE request = {caller.RequestKey} AND answered > {oldest}");
        if (known is not null)
            return known;

        var answer = Carry(db, caller, work);
        db.Execute($"INSERT OR REPLACE INTO answers(request, answered, answer) VALUES({caller.RequestKey}, {now}, {answer})");
        ForgetSome(db, oldest);
        return answer;
    }));

    public Task<Answer> OnceWithoutAnswer(Caller caller, Action<Connection> work) => Once(caller, db =>
    {
        work(db);
        return new { };
    });

    /// <summary>
    /// Keeps only that the request is done, which is little, and so for days: a game that was cut off may ask again when it is
    /// next started. Whoever repeats a request gets what there is to see by then.
    /// </summary>
    /// <param name="look">Has an answer also when all is gone by then: what was done isn't undone by that.</param>
    public async Task<Answer> OnceThenLook(Caller caller, Action<Connection> work, Func<Connection, object> look)
    {
        await database.Write(db =>
        {
            CheckIsThere(db, caller);
            if (caller.RequestKey is null || IsNew(db, caller.RequestKey))
                work(db);
        });
        return Answer.Of(database.Read(look));
    }

    static bool IsNew(Connection db, byte[] request)
    {
        var id = db.Value<long>($"INSERT OR IGNORE INTO done(request) VALUES({request}) RETURNING id");
        db.Execute($"DELETE FROM done WHERE id <= {id - MostDone}");
        return id > 0;
    }

    static byte[] Carry(Connection db, Caller caller, Func<Connection, object> work)
    {
        CheckIsThere(db, caller);
        return Answer.Write(work(db));
    }

    /// <summary>The account may be gone since the token was looked at.</summary>
    static void CheckIsThere(Connection db, Caller caller)
    {
        if (db.Value<long>($"SELECT count(*) FROM players WHERE id = {caller.Player}") == 0)
            throw Refusal.OfGoneAccount();
    }

    /// <summary>More than one request leaves for each that comes, and no request waits for a large clean-up.</summary>
    static void ForgetSome(Connection db, long oldest) => db.Execute(
        $"DELETE FROM answers WHERE request IN (SELECT request FROM answers WHERE answered <= {oldest} ORDER BY answered LIMIT 3)");
}
