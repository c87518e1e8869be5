/*
 * Holds the bonuses of all currencies in one list and filters it by currency on reading.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class CurrencyBoniData
{
    [JsonPropertyName("boni")] readonly List<CurrencyBonusValue> boni = [];

    /// <summary>
    /// Evaluated during enumeration, so copy the result before changing the list, as CurrencyBoni
    /// does.
    /// </summary>
    public IEnumerable<CurrencyBonusValue> this[Currency currency] => boni.Where(bonus => bonus.Currency == currency);

    public void Add(CurrencyBonusValue value) => boni.Add(value);

    /// <summary>Replaces the bonus with the same source and currency.</summary>
    public void Replace(CurrencyBonusValue value)
    {
        boni.RemoveAll(bonus => bonus.Currency == value.Currency && bonus.Source == value.Source);
        boni.Add(value);
    }
}
