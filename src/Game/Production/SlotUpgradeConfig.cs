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
    /// <param name="count">The number of upgrades.</param>
    public static CurrencyData PriceOf(IEnumerable<SlotUpgradeConfig> upgrades, int currentLevel, int count)
    {
        var price = new CurrencyData();
        foreach (var upgrade in upgrades.Where(upgrade => upgrade.Level > currentLevel && upgrade.Level <= currentLevel + count))
            price.Increment(upgrade.Currency, upgrade.Cost);
        return price;
    }
}
