using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The lasting bonuses of a player.</summary>
public sealed class CurrencyBoniData
{
    [JsonPropertyName("boni")] readonly List<CurrencyBonusValue> boni = [];

    public IEnumerable<CurrencyBonusValue> this[Currency currency] => boni.Where(bonus => bonus.Currency == currency);

    public void Add(CurrencyBonusValue value) => boni.Add(value);

    /// <summary>Takes the place of what the same source gave for the same currency.</summary>
    public void Replace(CurrencyBonusValue value)
    {
        boni.RemoveAll(bonus => bonus.Currency == value.Currency && bonus.Source == value.Source);
        boni.Add(value);
    }
}
