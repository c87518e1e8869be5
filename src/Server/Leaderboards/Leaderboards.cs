/*
 * Maps the routes for two kinds of leaderboards, challenge and ranked, onto shared handlers. Each
 * handler gets a leaderboard parsed from the name in the path, except that the "latest" route
 * looks it up in the database. Reads first await the update of the neighbours' scores and then
 * query, so the order of these two steps matters. Posted scores are checked against the request
 * and the periods first, and then stored in a callback that is passed to the idempotent writes.
 */
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>
/// The rankings over HTTP. Before each response, the scores of the neighbours, players that the server simulates, are brought up to date.
/// </summary>
static class Leaderboards
{
    const int MaxPageSize = 200;
    const int MaxOpponents = 20;

    /// <summary>Well above the leagues of any game. It only rejects invalid numbers.</summary>
    const int MaxLeague = 99;

    public static void Map(IEndpointRouteBuilder routes)
    {
        var challenge = routes.MapGroup("/challenge-leaderboards/{name}");
        // A challenge has a single list, so its league is fixed at 0 here and in the route that
        // adds a score. Without parameters, a page starts at offset 0 and has up to 100 entries.
        challenge.MapGet("", (string name, int? offset, int? limit, Caller _, Neighbours neighbours, Database database) =>
            GetPage(Leaderboard.Parse(LeaderboardKind.Challenge, name), league: 0, offset ?? 0, limit ?? 100, neighbours, database));
        challenge.MapGet("/players/self", (string name, Caller caller, Neighbours neighbours, Database database) =>
            GetEntry(Leaderboard.Parse(LeaderboardKind.Challenge, name), caller.Player, neighbours, database));
        challenge.MapPost("/players/self/score", (string name, Caller caller, IdempotentWrites writes, Periods periods, ScoreCeiling ceiling, TimeProvider time) =>
            AddScore(Leaderboard.Parse(LeaderboardKind.Challenge, name), league: 0, caller, writes, periods, ceiling, time));

        var ranked = routes.MapGroup("/ranked-leaderboards/{name}");
        ranked.MapGet("/leagues/{league:int}", (string name, int league, int? offset, int? limit, Caller _, Neighbours neighbours, Database database) =>
            GetPage(Leaderboard.Parse(LeaderboardKind.Ranked, name), league, offset ?? 0, limit ?? 100, neighbours, database));
        ranked.MapGet("/players/self", (string name, Caller caller, Neighbours neighbours, Database database) =>
            GetEntry(Leaderboard.Parse(LeaderboardKind.Ranked, name), caller.Player, neighbours, database));
        ranked.MapGet("/leagues/{league:int}/players/self/opponents", GetOpponents);
        ranked.MapPost("/leagues/{league:int}/players/self/score", (
            string name, int league, Caller caller, IdempotentWrites writes, Periods periods, ScoreCeiling ceiling, TimeProvider time) =>
            AddScore(Leaderboard.Parse(LeaderboardKind.Ranked, name), league, caller, writes, periods, ceiling, time));

        // The path names no leaderboard, so the player's latest one is looked up. If there is
        // none, the response has an empty name, league -1 and rank 0 instead of an error.
        routes.MapGet("/v2/ranked-leaderboards/latest/players/{id:int}", (int id, Caller _, Neighbours neighbours, Database database, TimeProvider time) =>
            database.Read(db => Scores.LatestLeaderboardOf(db, LeaderboardKind.Ranked, id, time.GetUtcNow())) is { } leaderboard
                ? GetEntry(leaderboard, id, neighbours, database)
                : Task.FromResult(CreateEntry(name: "", standing: null)));
    }

    static async Task<JsonResponse> GetPage(Leaderboard leaderboard, int league, int offset, int limit, Neighbours neighbours, Database database)
    {
        // Both limits are inclusive: 0 and 200 pass, 201 is refused.
        if (offset < 0 || limit is < 0 or > MaxPageSize)
            throw ApiException.BadRequest("There is no such page.");
        await neighbours.UpdateScores(leaderboard);
        return JsonResponse.Of(database.Read(db => new
        {
            eventTimestamp = leaderboard.Name,
            league,
            totalNumberOfEntries = Scores.Count(db, leaderboard, league),
            entries = Scores.Page(db, leaderboard, league, offset, limit),
        }));
    }

    static async Task<JsonResponse> GetEntry(Leaderboard leaderboard, int player, Neighbours neighbours, Database database)
    {
        await neighbours.UpdateScores(leaderboard);
        // A player without a score gives a null standing, which becomes rank 0, because null + 1
        // stays null. The first player has index 0 and so rank 1.
        return CreateEntry(leaderboard.Name, database.Read(db => Scores.Of(db, leaderboard, player)));
    }

    /// <summary>Without a score the league is -1 and the rank 0. This isn't an error.</summary>
    static JsonResponse CreateEntry(string name, Standing? standing) => JsonResponse.Of(new
    {
        eventTimestamp = standing?.LeaderboardName ?? name,
        league = standing?.League ?? -1,
        score = standing?.Score ?? 0,
        rank = standing?.Index + 1 ?? 0,
        index = standing?.Index ?? 0,
    });

    static async Task<JsonResponse> GetOpponents(string name, int league, int? size, Caller caller, Neighbours neighbours, Database database)
    {
        var leaderboard = Leaderboard.Parse(LeaderboardKind.Ranked, name);
        // A missing size passes this check, since null matches neither pattern, and becomes 5
        // below.
        if (size is < 0 or > MaxOpponents)
            throw ApiException.BadRequest("The number of opponents is too large or below 0.");
        await neighbours.UpdateScores(leaderboard);
        return JsonResponse.Of(new { opponents = database.Read(db => Scores.Opponents(db, leaderboard, league, caller.Player, size ?? 5)) });
    }

    static Task<JsonResponse> AddScore(
        Leaderboard leaderboard, int league, Caller caller, IdempotentWrites writes, Periods periods, ScoreCeiling ceiling, TimeProvider time)
    {
        if (league is < 0 or > MaxLeague)
            throw ApiException.BadRequest("There is no such league.");
        // The order of these checks matters: TryGetProperty throws on anything but an object,
        // including the undefined element of an empty body, and TryGetSingle throws on anything
        // but a number. A number too large for a float, such as 1e99, is read as infinity, which
        // only IsFinite catches.
        if (caller.Body.ValueKind != JsonValueKind.Object || !caller.Body.TryGetProperty("score", out var member)
            || member.ValueKind != JsonValueKind.Number || !member.TryGetSingle(out var score) || !float.IsFinite(score) || score < 0)
            throw ApiException.BadRequest("The score is missing or invalid.");

        if (leaderboard.Kind == LeaderboardKind.Ranked && periods.IsSettled(leaderboard))
            throw ApiException.BadRequest("This season is already settled.");
        // Not running isn't a reason to refuse yet, because the callback below still accepts a
        // leaderboard that is already stored.
        var isRunning = periods.IsRunning(leaderboard);
        // A score above the ceiling is lowered without an error: 500 with a ceiling of 300 counts
        // as 300.
        var counted = Math.Min(score, ceiling.Of(leaderboard));
        return writes.OnceWithEmptyResponse(caller, db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);

            // An existing leaderboard stays open, even if the clock or the configuration has changed since.
            if (!isRunning && Scores.FindId(db, leaderboard) is null)
                throw ApiException.BadRequest("This leaderboard isn't open now.");

            // The leaderboard is only created after the checks above, so a refused score doesn't
            // create one. Once stored, it is found by the check above and accepts scores even when
            // it is no longer running.
            var (id, now) = (Scores.GetOrCreateId(db, leaderboard), time.GetUtcNow());
            Scores.Raise(db, id, caller.Player, league, counted, now);
        });
    }
}
