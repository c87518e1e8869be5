using System.Text.Json.Serialization;

namespace Brindlefog.Arena;

/// <summary>What other players may see of a player's game.</summary>
public sealed class PublicGameData
{
    /// <summary>The arena season in which the player last scored; 0 when never.</summary>
    [JsonPropertyName("lastActiveSeason")]
    public int LastActiveArenaSeason { get; set; }
}
