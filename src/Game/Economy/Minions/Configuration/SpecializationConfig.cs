using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Prices and upgrade steps of the skills gained by evolving.</summary>
public sealed class SpecializationConfig
{
    [JsonPropertyName("resetCost")] public CurrencyCostConfig ResetCost { get; init; } = new(Currency.Gold, 0);

    [JsonPropertyName("unlockCostMultiplier")] public int UnlockCostMultiplier { get; init; }

    [JsonPropertyName("upgradeCostMultiplier")] public int UpgradeCostMultiplier { get; init; }

    /// <summary>How many levels of the level table one upgrade is worth.</summary>
    [JsonPropertyName("levelsPerUpgrade")] public int ProgressionLevelsPerUpgrade { get; init; }
}
