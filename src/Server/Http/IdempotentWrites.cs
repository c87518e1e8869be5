namespace Brindlefog.Server;

/// <summary>
/// Carries out each write of a player only once. A game that got no response repeats the request, and then gets the first response.
/// Response and change are committed together, so this also holds if the server was killed in between.
/// </summary>
sealed class IdempotentWrites(Database database, Uptime uptime)
{
    const int MaxDoneRequests = 200_000;

    static readonly TimeSpan retention = TimeSpan.FromHours(1);

    /// <summary>
    /// Milliseconds to add to the uptime, so that it continues from the latest stored response. The system's clock can't be used,
    /// because it may have changed since the last start.
    /// </summary>
    readonly long uptimeOffset = database.Read(db => db.Value<long>($"SELECT max(answered) FROM answers")) - (long)uptime.Now.TotalMilliseconds;

    public async Task<JsonResponse> Once(Caller caller, Func<Connection, object> work) => new(await database.Write(db =>
    {
        if (caller.RequestKey is null)
            return CarryOut(db, caller, work);

        var now = uptimeOffset + (long)uptime.Now.TotalMilliseconds;
        var expiry = now - (long)retention.TotalMilliseconds;
        var storedResponse = db.Value<byte[]>($"SELECT answer FROM answers WHERE request = {caller.RequestKey} AND answered > {expiry}");
        if (storedResponse is not null)
            return storedResponse;

        var response = CarryOut(db, caller, work);
        db.Execute($"INSERT OR REPLACE INTO answers(request, answered, answer) VALUES({caller.RequestKey}, {now}, {response})");
        DeleteSomeExpired(db, expiry);
        return response;
    }));

    public Task<JsonResponse> OnceWithEmptyResponse(Caller caller, Action<Connection> work) => Once(caller, db =>
    {
        work(db);
        return new { };
    });

    /// <summary>
    /// Only remembers that a request is done, not its response. This is so little that it is kept for days, and a game can repeat the
    /// request at its next start. The response is always the current state.
    /// </summary>
    /// <param name="read">Must return something even if the changed data has been deleted since, because the change was made.</param>
    public async Task<JsonResponse> OnceThenRead(Caller caller, Action<Connection> work, Func<Connection, object> read)
    {
        await database.Write(db =>
        {
            ThrowIfAccountDeleted(db, caller);
            if (caller.RequestKey is null || IsNew(db, caller.RequestKey))
                work(db);
        });
        return JsonResponse.Of(database.Read(read));
    }

    static bool IsNew(Connection db, byte[] request)
    {
        // Returns no id if the request is already there.
        var id = db.Value<long>($"INSERT OR IGNORE INTO done(request) VALUES({request}) RETURNING id");
        db.Execute($"DELETE FROM done WHERE id <= {id - MaxDoneRequests}");
        return id > 0;
    }

    static byte[] CarryOut(Connection db, Caller caller, Func<Connection, object> work)
    {
        ThrowIfAccountDeleted(db, caller);
        return JsonResponse.Serialize(work(db));
    }

    /// <summary>The account may have been deleted since the token was checked.</summary>
    static void ThrowIfAccountDeleted(Connection db, Caller caller)
    {
        if (db.Value<long>($"SELECT count(*) FROM players WHERE id = {caller.Player}") == 0)
            throw ApiException.AccountDeleted();
    }

    /// <summary>Deletes more responses than are added, but so few that no request waits for a large clean-up.</summary>
    static void DeleteSomeExpired(Connection db, long expiry) => db.Execute(
        $"DELETE FROM answers WHERE request IN (SELECT request FROM answers WHERE answered <= {expiry} ORDER BY answered LIMIT 3)");
}
