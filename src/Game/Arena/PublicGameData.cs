using System.Text.Json.Serialization;
using Brindlefog.Economy;

namespace Brindlefog.Arena;

/// <summary>What other players may see of a player's game.</summary>
public sealed class PublicGameData
{
    /// <summary>The arena squad: who stands where.</summary>
    [JsonPropertyName("placement")]
    public AvatarGroupData Group { get; init; } = new();

    /// <summary>The minions of that squad.</summary>
    [JsonPropertyName("minions")]
    public List<AvatarData> Minions { get; init; } = [];

    /// <summary>The arena season in which the player last scored; 0 when never.</summary>
    [JsonPropertyName("lastActiveSeason")]
    public int LastActiveArenaSeason { get; set; }
}
