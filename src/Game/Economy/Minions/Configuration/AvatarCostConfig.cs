using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Prices of upgrades, of evolutions, and of a split, which creates a second copy of a minion. The same for all minions.</summary>
public sealed class AvatarCostConfig
{
    /// <summary>Entry i is the price of the step from upgrade level i to i + 1.</summary>
    [JsonPropertyName("upgradeCosts")] public IReadOnlyList<CostLevelConfig> Levels { get; init; } = [];

    /// <summary>Factor for the price of speed upgrades, which help less in a fight than the others.</summary>
    [JsonPropertyName("speedPart")] public double SpeedPart { get; init; } = 1;

    [JsonPropertyName("evolutionCosts")] public IReadOnlyList<CurrencyCostConfig> EvolutionCosts { get; init; } = [];

    [JsonPropertyName("splitCost")] public CurrencyCostConfig SplitCost { get; init; } = new(Currency.Gold, 0);

    /// <summary>The level that the last upgrade leads to.</summary>
    public int MaxLevel => Levels.Count;

    public CostLevelConfig this[int level] => Levels[level];

    /// <summary>The price of evolving from this level to the next. After the last one it is more than a wallet can hold.</summary>
    public CurrencyCostConfig GetEvolutionUpgradeCost(int level) =>
        level < EvolutionCosts.Count ? EvolutionCosts[level] : new CurrencyCostConfig(Currency.Soul, long.MaxValue);
}
