using System.Text.Json.Serialization;
using Brindlefog.Arena;

namespace Brindlefog.Backend.Leaderboards;

public sealed class OpponentEntry
{
    [JsonPropertyName("userID")]
    public string UserID { get; private set; } = "";

    [JsonPropertyName("publicProfile")]
    public PublicProfileData PublicProfileData { get; private set; } = new();

    [JsonPropertyName("publicGameData")]
    public PublicGameData PublicGameData { get; private set; } = new();
}
