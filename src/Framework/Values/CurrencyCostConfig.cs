using System.Text.Json.Serialization;

namespace Brindlefog.Framework;

/// <summary>A price or an amount from the configuration, in one currency.</summary>
public sealed class CurrencyCostConfig(Currency currency, long amount)
{
    [JsonPropertyName("cur")] public Currency Currency { get; } = currency;

    [JsonPropertyName("amo")] public long Amount { get; } = amount;
}
