using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DungeonConfig
{
    /// <summary>In the order in which the dungeon shows them.</summary>
    [JsonPropertyName("buildings")] public IReadOnlyList<BuildingConfig> Buildings { get; init; } = [];

    [JsonPropertyName("costs")] public IReadOnlyList<BuildingCostConfig> Costs { get; init; } = [];

    [JsonPropertyName("slots")] public BuildingSlotsConfig SlotsConfig { get; init; } = new();
}
