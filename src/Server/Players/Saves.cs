using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>
/// The server's copy of each player's game. A save that doesn't continue this copy is rejected, so that a game left open on one
/// computer doesn't overwrite what was played on another.
/// </summary>
static class Saves
{
    public const string Route = "/client-data";

    /// <summary>Bytes. This is the save of a player who has played every day for three years.</summary>
    const int MaxSaveSize = 4_000_000;

    public static void Map(IEndpointRouteBuilder routes)
    {
        // "known" is the history of the game's own save. If that save continues this copy, the response leaves out the data, because
        // it is large.
        routes.MapGet(Route, (string? known, Caller caller, Database database) => database.Read(db => db.First(
            $"SELECT saved, history, data FROM saves WHERE player = {caller.Player}",
            row => !row.IsDBNull(1) && ParseHistory(known)?.Includes(ParseHistory(row.GetString(1))!) == true
                ? JsonResponse.Of(new { timestamp = row.GetInt64(0), history = ParseHistory(row.GetString(1)) })
                : JsonResponse.Of(new { timestamp = row.GetInt64(0), data = new RawJson(row.GetFieldValue<byte[]>(2)) })))
            ?? throw ApiException.NotFound("There is no save."));

        routes.MapPost(Route, (Caller caller, IdempotentWrites writes, TimeProvider time) =>
        {
            var data = caller.ReadRawObject("data", MaxSaveSize);
            var history = FindHistory(caller.Body.GetProperty("data"));
            return writes.Once(caller, db =>
            {
                var storedHistory = ParseHistory(db.Value<string>($"SELECT history FROM saves WHERE player = {caller.Player}"));
                if (history is not null && storedHistory is not null && !history.Includes(storedHistory))
                    throw ApiException.Conflict("This game was continued on another computer.");

                var timestamp = time.GetUtcNow().ToUnixTimeMilliseconds();
                var text = history is null ? null : JsonSerializer.Serialize(history);
                db.Execute($"UPDATE saves SET saved = {timestamp}, history = {text}, data = {data.Bytes} WHERE player = {caller.Player}");

                // A save shows that the player is here, even days after the last login.
                db.Execute($"UPDATE players SET seen = {timestamp} WHERE id = {caller.Player}");
                return new { timestamp };
            });
        });
    }

    /// <summary>Null for a save from an older game. It may contain an outdated history, whose time then differs from that of the save.</summary>
    static SaveHistory? FindHistory(JsonElement game) =>
        game.TryGetProperty("history", out var member) && ParseHistory(member.GetRawText()) is { } history
        && game.TryGetProperty("timestamp", out var saved) && saved.ValueKind == JsonValueKind.String
        && saved.TryGetDateTime(out var time) && history.Timestamp == time
            ? history
            : null;

    static SaveHistory? ParseHistory(string? text)
    {
        try
        {
            return text is not null && JsonSerializer.Deserialize<SaveHistory>(text) is { Saves: not null } history ? history : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
