using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RaidConfig
{
    /// <summary>Saves name the raid by it. The main raid never changes its own.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    [JsonPropertyName("stages")] public IReadOnlyList<RaidStageConfig> Stages { get; init; } = [];

    /// <summary>What an event raid pays by rank, the first ranks first.</summary>
    [JsonPropertyName("rewards")] public IReadOnlyList<RankedEventReward> Rewards { get; init; } = [];
}
