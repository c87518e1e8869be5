/*
 * Turns a player's stored profile JSON into a name to show; a missing profile, one that isn't an
 * object, or a name that isn't text or is blank gives "somebody".
 */
using System.Text.Json;

namespace Brindlefog.Server;

static class PlayerName
{
    /// <summary>The name in the player's profile, or "somebody".</summary>
    public static string Of(Connection db, int player) =>
        db.Value<byte[]>($"SELECT profile FROM players WHERE id = {player}") is { } profile
        && JsonElement.Parse(profile) is { ValueKind: JsonValueKind.Object } content && content.TryGetProperty("name", out var name)
        && name.ValueKind == JsonValueKind.String && !string.IsNullOrWhiteSpace(name.GetString())
            ? name.GetString()!
            : "somebody";
}
