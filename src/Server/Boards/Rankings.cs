/*
 * Serves the HTTP routes of the challenge and ranked leaderboards. Map turns the name in the route
 * into a board and passes it to Page, Own or AddScore, while Opponents does that itself. Challenge
 * boards are read and written with league 0. The reading handlers wait for neighbours.PlayOn
 * before they query the board, and a posted score is checked and capped before it is raised inside
 * a write.
 */
using System.Text.Json;

namespace Brindlefog.Server;

static class Rankings
{
    const int LongestPage = 200;
    const int MostOpponents = 20;
    const int HighestLeague = 99;

    public static void Map(IEndpointRouteBuilder routes)
    {
        // The name is resolved by Board.Named in the handlers, so the same name can stand for a
        // challenge board here and for a ranked one below.
        var challenge = routes.MapGroup("/challenge-leaderboards/{name}");
        challenge.MapGet("", (string name, int? offset, int? limit, Caller _, Neighbours neighbours, Database database) =>
            Page(Board.Named(BoardKind.Challenge, name), 0, offset ?? 0, limit ?? 100, neighbours, database));
        challenge.MapGet("/players/self", (string name, Caller caller, Neighbours neighbours, Database database) =>
            Own(Board.Named(BoardKind.Challenge, name), caller.Player, neighbours, database));
        challenge.MapPost("/players/self/score", (string name, Caller caller, Writes writes, Periods periods, ScoreCeiling ceiling, TimeProvider time) =>
            AddScore(Board.Named(BoardKind.Challenge, name), 0, caller, writes, periods, ceiling, time));

        var ranked = routes.MapGroup("/ranked-leaderboards/{name}");
        ranked.MapGet("/leagues/{league:int}", (string name, int league, int? offset, int? limit, Caller _, Neighbours neighbours, Database database) =>
            Page(Board.Named(BoardKind.Ranked, name), league, offset ?? 0, limit ?? 100, neighbours, database));
        ranked.MapGet("/players/self", (string name, Caller caller, Neighbours neighbours, Database database) =>
            Own(Board.Named(BoardKind.Ranked, name), caller.Player, neighbours, database));
        ranked.MapGet("/leagues/{league:int}/players/self/opponents", Opponents);
        ranked.MapPost("/leagues/{league:int}/players/self/score", (
            string name, int league, Caller caller, Writes writes, Periods periods, ScoreCeiling ceiling, TimeProvider time) =>
            AddScore(Board.Named(BoardKind.Ranked, name), league, caller, writes, periods, ceiling, time));

        // The player comes from the route and not from the caller. If the player has no latest
        // board, the answer is an entry without a standing, not an error.
        routes.MapGet("/v2/ranked-leaderboards/latest/players/{id:int}", (int id, Caller _, Neighbours neighbours, Database database, TimeProvider time) =>
            database.Read(db => Scores.LatestBoardOf(db, BoardKind.Ranked, id, time.GetUtcNow())) is { } board
                ? Own(board, id, neighbours, database)
                : Task.FromResult(Entry("", null)));
    }

    static async Task<Answer> Page(Board board, int league, int offset, int limit, Neighbours neighbours, Database database)
    {
        // Both ends are included: limits of 0 and 200 pass, 201 is refused. Without a limit the
        // routes ask for 100 entries.
        if (offset < 0 || limit is < 0 or > LongestPage)
            throw Refusal.BadRequest("There is no such page.");
        // Awaited before the read, so that the count and the entries are taken after it has
        // completed. Both come from one Read.
        await neighbours.PlayOn(board);
        return Answer.Of(database.Read(db => new
        {
            eventTimestamp = board.Name,
            league,
            totalNumberOfEntries = Scores.Count(db, board, league),
            entries = Scores.Page(db, board, league, offset, limit),
        }));
    }

    static async Task<Answer> Own(Board board, int player, Neighbours neighbours, Database database)
    {
        await neighbours.PlayOn(board);
        // Index starts at 0, so index 4 is shown as rank 5. A null standing falls through to the
        // defaults in Entry.
        return Entry(board.Name, database.Read(db => Scores.Of(db, board, player)));
    }

    /// <summary>Without a score the league is -1 and the rank 0. This isn't an error.</summary>
    static Answer Entry(string board, Standing? standing) => Answer.Of(new
    {
        eventTimestamp = standing?.Board ?? board,
        league = standing?.League ?? -1,
        score = standing?.Score ?? 0,
        rank = standing?.Index + 1 ?? 0,
        index = standing?.Index ?? 0,
    });

    static async Task<Answer> Opponents(string name, int league, int? size, Caller caller, Neighbours neighbours, Database database)
    {
        var board = Board.Named(BoardKind.Ranked, name);
        // A missing size passes this check, because null matches neither pattern, and becomes 5
        // below.
        if (size is < 0 or > MostOpponents)
            throw Refusal.BadRequest("That many opponents aren't to be had.");
        await neighbours.PlayOn(board);
        return Answer.Of(new { opponents = database.Read(db => Scores.Opponents(db, board, league, caller.Player, size ?? 5)) });
    }

    static Task<Answer> AddScore(Board board, int league, Caller caller, Writes writes, Periods periods, ScoreCeiling ceiling, TimeProvider time)
    {
        if (league is < 0 or > HighestLeague)
            throw Refusal.BadRequest("There is no such league.");
        // The kinds are tested first because TryGetProperty and TryGetSingle throw on an element
        // of another kind. A number such as 1e39 can be read as an infinite float, hence IsFinite.
        // Zero is a valid score.
        if (caller.Body.ValueKind != JsonValueKind.Object || !caller.Body.TryGetProperty("score", out var member)
            || member.ValueKind != JsonValueKind.Number || !member.TryGetSingle(out var score) || !float.IsFinite(score) || score < 0)
            throw Refusal.BadRequest("This is no score.");

        if (board.Kind == BoardKind.Ranked && periods.IsSettled(board))
            throw Refusal.BadRequest("This season was settled long ago.");
        var isRunning = periods.IsRunning(board);
        // A score above the ceiling is lowered, not refused. If a victory gives 20 points and 25
        // seconds were played, the ceiling is 3 fights of 10 seconds, so 60, and a reported 75
        // counts as 60. Without usable settings the ceiling is infinite and the score stays as it
        // is.
        var counted = Math.Min(score, ceiling.Of(board));
        return writes.OnceWithoutAnswer(caller, db =>
        {
            SocialBan.Refuse(db, caller.Player);

            // An existing board stays open, even if a clock or the configuration has changed since.
            if (!isRunning && Scores.Find(db, board) is null)
                throw Refusal.BadRequest("No such period is running.");

            // The time is taken inside the write, so it is that of the write and not of the
            // request's arrival.
            var (id, now) = (Scores.IdOf(db, board), time.GetUtcNow());
            Scores.Raise(db, id, caller.Player, league, counted, now);
        });
    }
}
