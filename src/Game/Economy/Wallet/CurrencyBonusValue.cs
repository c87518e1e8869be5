using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A bonus on the gains of one currency, in percent.</summary>
public sealed class CurrencyBonusValue(Currency currency, float value, string source)
{
    [JsonPropertyName("Currency")] public Currency Currency { get; } = currency;

    [JsonPropertyName("Value")] public float Value { get; } = value;

    [JsonPropertyName("Source")] public string Source { get; } = source;
}
