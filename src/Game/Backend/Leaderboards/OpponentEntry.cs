/*
 * Describes one opponent by id, profile and game data; the last two start as empty objects rather
 * than null.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class OpponentEntry
{
    [JsonPropertyName("userID")]
    public string UserID { get; private set; } = "";

    [JsonPropertyName("publicProfile")]
    public PublicProfileData PublicProfileData { get; private set; } = new();

    [JsonPropertyName("publicGameData")]
    public PublicGameData PublicGameData { get; private set; } = new();
}
