using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What it costs to raise a minion, whichever it is.</summary>
public sealed class AvatarCostConfig
{
    /// <summary>Entry i is the price of the step from upgrade level i to i + 1.</summary>
    [JsonPropertyName("upgradeCosts")] public IReadOnlyList<CostLevelConfig> Levels { get; init; } = [];

    /// <summary>What an upgrade of speed costs, as a part of that. It does less for a fight than any other.</summary>
    [JsonPropertyName("speedPart")] public double SpeedPart { get; init; } = 1;

    [JsonPropertyName("evolutionCosts")] public IReadOnlyList<CurrencyCostConfig> EvolutionCosts { get; init; } = [];

    [JsonPropertyName("splitCost")] public CurrencyCostConfig SplitCost { get; init; } = new(Currency.Gold, 0);

    /// <summary>The number of prices: as many upgrades can be paid.</summary>
    public int MaxLevel => Levels.Count;

    public CostLevelConfig this[int index] => Levels[index];

    /// <summary>The price of evolving from that step to the next. Beyond the last one, more than anybody can have.</summary>
    public CurrencyCostConfig GetEvolutionUpgradeCost(int lvl) =>
        lvl < EvolutionCosts.Count ? EvolutionCosts[lvl] : new CurrencyCostConfig(Currency.Soul, long.MaxValue);
}
