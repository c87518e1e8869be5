using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The price of the step that makes room for one more card in a place of work.</summary>
public sealed class SlotUpgradeConfig(int level, int cost, Currency currency)
{
    /// <summary>Which it leads to.</summary>
    [JsonPropertyName("level")] public int Level { get; } = level;

    [JsonPropertyName("cost")] public int Cost { get; } = cost;

    [JsonPropertyName("currency")] public Currency Currency { get; } = currency;

    /// <summary>The price of several steps at once.</summary>
    /// <param name="levels">How many, from the one that was reached.</param>
    public static CurrencyData PriceOf(IEnumerable<SlotUpgradeConfig> upgrades, int reached, int levels)
    {
        var price = new CurrencyData();
        foreach (var step in upgrades.Where(step => step.Level > reached && step.Level <= reached + levels))
            price.Increment(step.Currency, step.Cost);
        return price;
    }
}
