using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The price of one upgrade level. The override applies the first time; after a reset the level costs the normal price.
/// </summary>
public sealed class CostLevelConfig(CurrencyCostConfig normalUpgradeCost, CurrencyCostConfig? overrideUpgradeCost = null)
{
    // For JSON.
    CostLevelConfig() : this(new(Currency.Gold, 0)) { }

    [JsonPropertyName("nor")] public CurrencyCostConfig NormalUpgradeCost { get; } = normalUpgradeCost;

    [JsonPropertyName("ove")] public CurrencyCostConfig? OverrideUpgradeCost { get; } = overrideUpgradeCost;

    public bool HasOverrideCost => OverrideUpgradeCost is { Amount: > 0 };
}
