using System.Text.Json.Serialization;

namespace Brindlefog.Server;

/// <summary>Stores errors reported by games. This needs no login, so size and rate are limited, and the player id is unverified.</summary>
sealed class ErrorReports(Database database, TimeProvider time, Uptime uptime)
{
    const int MaxTextLength = 100_000;
    const int MaxPlayerIdLength = 20;
    const int MaxReports = 10_000;

    /// <summary>Games send this for a line break.</summary>
    const string LineBreakMark = "__NEWLINE__";

    readonly Throttle throttle = new(uptime, burst: 20, interval: TimeSpan.FromSeconds(5));

    public static void Map(IEndpointRouteBuilder routes) =>
        routes.MapPost("/dev/game-exceptions", (HttpContext http, ErrorReports reports) => reports.Receive(http));

    async Task<JsonResponse> Receive(HttpContext http)
    {
        throttle.CountOrThrow(http);

        // In bytes, and some characters take more than one.
        var report = RequestBody.Parse<Report>(await RequestBody.Read(http, maxLength: 2 * MaxTextLength));
        if (report.Exception is not { Length: > 0 } text)
            throw ApiException.BadRequest("The report is empty.");
        if (text.Length > MaxTextLength || report.UserId?.Length > MaxPlayerIdLength)
            throw ApiException.TooLarge("The report is too long.");

        await database.Write(db =>
        {
            var id = db.Value<long>($"""
                INSERT INTO reports(player, text, reported)
                VALUES({report.UserId ?? ""}, {text.Replace(LineBreakMark, "\n")}, {time.GetUtcNow().ToUnixTimeMilliseconds()}) RETURNING id
                """);
            db.Execute($"DELETE FROM reports WHERE id <= {id - MaxReports}");
        });
        return JsonResponse.Of(new { });
    }

    sealed record Report(
        [property: JsonPropertyName("exception")] string? Exception,
        [property: JsonPropertyName("userId")] string? UserId);
}
