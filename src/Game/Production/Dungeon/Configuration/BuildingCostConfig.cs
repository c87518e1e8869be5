using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The prices of a room's upgrades. Several rooms can share them.</summary>
public sealed class BuildingCostConfig
{
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>Entry i is the price of the step from level i to i + 1.</summary>
    [JsonPropertyName("costs")] public IReadOnlyList<CostLevelConfig> Levels { get; init; } = [];

    public sealed class CostLevelConfig(CurrencyCostConfig productionCost, CurrencyCostConfig storageCost)
    {
        [JsonPropertyName("p")] public CurrencyCostConfig ProductionCost { get; } = productionCost;

        [JsonPropertyName("s")] public CurrencyCostConfig StorageCost { get; } = storageCost;
    }
}
