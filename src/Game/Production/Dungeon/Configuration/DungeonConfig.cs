using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DungeonConfig
{
    /// <summary>In the order in which they lie below the map.</summary>
    [JsonPropertyName("buildings")] public IReadOnlyList<BuildingConfig> Buildings { get; init; } = [];

    [JsonPropertyName("costs")] public IReadOnlyList<BuildingCostConfig> Costs { get; init; } = [];

    [JsonPropertyName("slots")] public BuildingSlotsConfig SlotsConfig { get; init; } = new();
}
