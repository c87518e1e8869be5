using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Prices and upgrade steps of the skills gained by evolving.</summary>
public sealed class SpecializationConfig
{
    /// <summary>The price of removing a minion's skills, to choose others.</summary>
    [JsonPropertyName("resetCost")] public CurrencyCostConfig ResetCost { get; init; } = new(Currency.Gold, 0);

    /// <summary>Choosing a skill costs the stones in <see cref="AbilityCostConfig"/> times this.</summary>
    [JsonPropertyName("unlockCostMultiplier")] public int UnlockCostMultiplier { get; init; }

    /// <summary>Each upgrade of the skill costs the stones in <see cref="AbilityCostConfig"/> times this.</summary>
    [JsonPropertyName("upgradeCostMultiplier")] public int UpgradeCostMultiplier { get; init; }

    /// <summary>How many levels of the <see cref="AvatarProgressionConfig"/> one upgrade is worth.</summary>
    [JsonPropertyName("levelsPerUpgrade")] public int ProgressionLevelsPerUpgrade { get; init; }
}
