using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The balances of a new player, and the exchange rates between currencies and diamonds.</summary>
public sealed class CurrencyConfig
{
    [JsonPropertyName("conversions")] public IReadOnlyList<ConversionConfig> Conversions { get; init; } = [];

    [JsonPropertyName("startCurrency")] public CurrencyData StartCurrency { get; init; } = new();

    public ConversionConfig? this[Currency currency] => Conversions.FirstOrDefault(entry => entry.Currency == currency);

    public bool IsSubstitutable(Currency currency) => this[currency] is { IsSubstitutable: true };

    public float GetConversionRateToDiamonds(Currency currency) => this[currency]?.ToDiamonds ?? 1;

    public float GetConversionRateFromDiamonds(Currency currency) => this[currency]?.FromDiamonds ?? 1;

    public sealed class ConversionConfig(Currency currency, float fromDiamonds, float toDiamonds, bool isSubstitutable)
    {
        [JsonPropertyName("currency")] public Currency Currency { get; } = currency;

        /// <summary>How much one diamond buys.</summary>
        [JsonPropertyName("fromDiamonds")] public float FromDiamonds { get; } = fromDiamonds;

        /// <summary>How many diamonds replace one missing unit.</summary>
        [JsonPropertyName("toDiamonds")] public float ToDiamonds { get; } = toDiamonds;

        /// <summary>Whether diamonds can replace missing amounts of this currency.</summary>
        [JsonPropertyName("isSubstitutable")] public bool IsSubstitutable { get; } = isSubstitutable;
    }
}
