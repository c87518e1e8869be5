/*
 * Sums the percentages that CurrencyBoni has picked for one currency, so 10 and 5 give 15, which
 * CurrencyBoni turns into the factor 1.15.
 */
using System.Globalization;
using System.Text;

namespace Brindlefog;

/// <summary>The bonuses that apply to the gains of one currency, and their sum.</summary>
public sealed class CurrencyBoniCalculation(Currency currency, IReadOnlyList<CurrencyBonusValue> specificBoni)
{
    public Currency Currency => currency;

    /// <summary>
    /// Must hold bonuses of this currency only, because the sum doesn't filter.
    /// </summary>
    public IReadOnlyList<CurrencyBonusValue> SpecificBoni => specificBoni;

    /// <summary>In percent.</summary>
    public float TotalBonus => specificBoni.Sum(bonus => bonus.Value);

    public override string ToString()
    {
        var text = new StringBuilder("Applicable Boni");
        foreach (var bonus in specificBoni)
            text.Append(CultureInfo.InvariantCulture, $"{bonus.Currency} {bonus.Value}% ({bonus.Source})").AppendLine();
        return text.Append(CultureInfo.InvariantCulture, $"= {currency} {TotalBonus}%").AppendLine().ToString();
    }
}
