using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The price of one upgrade of a slot.</summary>
public sealed class SlotUpgradeConfig(int level, int cost, Currency currency)
{
    /// <summary>The level to which it leads.</summary>
    [JsonPropertyName("level")] public int Level { get; } = level;

    [JsonPropertyName("cost")] public int Cost { get; } = cost;

    [JsonPropertyName("currency")] public Currency Currency { get; } = currency;

    /// <summary>The price of several upgrades at once.</summary>
    /// <param name="levels">The number of upgrades, starting after <paramref name="reached"/>.</param>
    public static CurrencyData PriceOf(IEnumerable<SlotUpgradeConfig> upgrades, int reached, int levels)
    {
        var price = new CurrencyData();
        foreach (var step in upgrades.Where(step => step.Level > reached && step.Level <= reached + levels))
            price.Increment(step.Currency, step.Cost);
        return price;
    }
}
