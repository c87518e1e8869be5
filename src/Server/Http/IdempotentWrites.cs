namespace Brindlefog.Server;

/// <summary>
/// Carries out each write of a player only once. A game that got no answer repeats the request, and then gets the first answer.
/// Answer and change are committed together, so this also holds if the server was killed in between.
/// </summary>
sealed class IdempotentWrites(Database database, Uptime uptime)
{
    const int MostDone = 200_000;

    static readonly TimeSpan remembered = TimeSpan.FromHours(1);

    /// <summary>Answers age by the server's uptime, because the system's clock may have changed since the last start.</summary>
    readonly long start = database.Read(db => db.Value<long>($"SELECT max(answered) FROM answers")) - (long)uptime.Now.TotalMilliseconds;

    public async Task<JsonResponse> Once(Caller caller, Func<Connection, object> work) => new(await database.Write(db =>
    {
        if (caller.RequestKey is null)
            return CarryOut(db, caller, work);

        var now = start + (long)uptime.Now.TotalMilliseconds;
        var oldest = now - (long)remembered.TotalMilliseconds;
        var known = db.Value<byte[]>($"SELECT answer FROM answers WHERE request = {caller.RequestKey} AND answered > {oldest}");
        if (known is not null)
            return known;

        var answer = CarryOut(db, caller, work);
        db.Execute($"INSERT OR REPLACE INTO answers(request, answered, answer) VALUES({caller.RequestKey}, {now}, {answer})");
        ForgetSome(db, oldest);
        return answer;
    }));

    public Task<JsonResponse> OnceWithEmptyResponse(Caller caller, Action<Connection> work) => Once(caller, db =>
    {
        work(db);
        return new { };
    });

    /// <summary>
    /// Only remembers that a request is done, not its answer. This is so little that it is kept for days, and a game can repeat the
    /// request at its next start. The answer is always the current state.
    /// </summary>
    /// <param name="look">Must also have an answer if everything is gone by then, because the change was made.</param>
    public async Task<JsonResponse> OnceThenRead(Caller caller, Action<Connection> work, Func<Connection, object> look)
    {
        await database.Write(db =>
        {
            CheckIsThere(db, caller);
            if (caller.RequestKey is null || IsNew(db, caller.RequestKey))
                work(db);
        });
        return JsonResponse.Of(database.Read(look));
    }

    static bool IsNew(Connection db, byte[] request)
    {
        var id = db.Value<long>($"INSERT OR IGNORE INTO done(request) VALUES({request}) RETURNING id");
        db.Execute($"DELETE FROM done WHERE id <= {id - MostDone}");
        return id > 0;
    }

    static byte[] CarryOut(Connection db, Caller caller, Func<Connection, object> work)
    {
        CheckIsThere(db, caller);
        return JsonResponse.Serialize(work(db));
    }

    /// <summary>The account may have been deleted since the token was checked.</summary>
    static void CheckIsThere(Connection db, Caller caller)
    {
        if (db.Value<long>($"SELECT count(*) FROM players WHERE id = {caller.Player}") == 0)
            throw ApiException.AccountDeleted();
    }

    /// <summary>Deletes more answers than are added, but so few that no request waits for a large clean-up.</summary>
    static void ForgetSome(Connection db, long oldest) => db.Execute(
        $"DELETE FROM answers WHERE request IN (SELECT request FROM answers WHERE answered <= {oldest} ORDER BY answered LIMIT 3)");
}
