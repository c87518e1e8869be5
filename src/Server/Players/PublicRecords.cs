/*
 * Lets players publish two JSON objects, kept as raw bytes in their row of the players table, and
 * lets callers fetch them by player id. The GET routes take the id from the path, whereas the POST
 * routes write only to the row of the caller. A profile is checked member by member before it is
 * stored; of the game, only the squad is looked at.
 */
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>What players publish about themselves: a profile, and a part of their game.</summary>
static class PublicRecords
{
    /// <summary>Bytes.</summary>
    const int MaxProfileSize = 4_000, MaxGameSize = 200_000;

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/players/{id:int}/public-profile-data", (int id, Caller _, Database database) =>
            database.Read(db => db.Value<byte[]>($"SELECT profile FROM players WHERE id = {id}")) is { } profile
                ? JsonResponse.Of(new { publicProfileData = new RawJson(profile) })
                : throw ApiException.NotFound("There is no such player."));

        routes.MapGet("/players/{id:int}/public-game-data", (int id, Caller _, Database database) =>
            database.Read(db => db.Value<byte[]>($"SELECT game FROM players WHERE id = {id}")) is { } game
                ? JsonResponse.Of(new { publicGameData = new RawJson(game) })
                : throw ApiException.NotFound("There is no such player."));

        routes.MapPost("/players/self/public-profile-data", (Caller caller, IdempotentWrites writes, PlayerNameLog names) =>
        {
            var profile = caller.ReadRawObject("publicProfileData", MaxProfileSize);
            if (!IsValidProfile(caller.Body.GetProperty("publicProfileData")))
                throw ApiException.BadRequest("The profile is invalid.");
            return writes.OnceWithEmptyResponse(caller, db =>
            {
                db.Execute($"UPDATE players SET profile = {profile.Bytes} WHERE id = {caller.Player}");
                // Runs after the update on the same connection, so PlayerName.Of reads the name
                // that was just stored.
                names.Record(caller.Player, PlayerName.Of(db, caller.Player));
            });
        });

        routes.MapPost("/players/self/public-game-data", (Caller caller, IdempotentWrites writes) =>
        {
            var game = caller.ReadRawObject("publicGameData", MaxGameSize);
            // Stored beside the game, so that a query needn't parse the JSON. A missing "minions",
            // one that isn't a list, and an empty list all give false.
            var hasSquad = caller.Body.GetProperty("publicGameData").TryGetProperty("minions", out var minions)
                && minions.ValueKind == JsonValueKind.Array && minions.GetArrayLength() > 0;
            return writes.OnceWithEmptyResponse(caller, db =>
                db.Execute($"UPDATE players SET game = {game.Bytes}, has_squad = {hasSquad} WHERE id = {caller.Player}"));
        });
    }

    /// <summary>Whether games can read the profile. An unreadable one would break a whole page of a ranking for everybody.</summary>
    static bool IsValidProfile(JsonElement profile) => profile.EnumerateObject().All(member => member.Name switch
    {
        "name" => member.Value.ValueKind == JsonValueKind.Null || (member.Value.ValueKind == JsonValueKind.String && IsValidName(member.Value.GetString()!)),
        "socialProfilePictureURL" or "iosID" or "facebookID" => member.Value.ValueKind is JsonValueKind.String or JsonValueKind.Null,
        "profilePicture" or "profileFrame" => member.Value.ValueKind == JsonValueKind.Number && member.Value.TryGetInt32(out _),
        _ => true,
    });

    /// <summary>
    /// An empty name is allowed, because PlayerName.Of then shows "somebody". Any other name must
    /// already be what ToOneLine would make of it: it is rejected, not corrected.
    /// </summary>
    static bool IsValidName(string name) => name.Length == 0 || (PlainText.IsVisible(name) && PlainText.ToOneLine(name) == name);
}
