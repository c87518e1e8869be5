/*
 * Goes through all values of Currency, so a new one is checked without a change here. Each needs a
 * valid start amount and at most one conversion, whose rates and use in the popup are then
 * checked.
 */
namespace Brindlefog;

sealed class CurrencyCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        foreach (var currency in Enum<Currency>.Values)
        {
            var entry = $"currency, {currency}";
            var startAmount = config.Currency.StartCurrency.GetAmount(currency);
            findings.Require(startAmount >= 0, entry, $"startCurrency must not be below 0, but is {startAmount}");
            findings.Require(
                config.Currency.Conversions.Count(conversion => conversion.Currency == currency) <= 1, entry, "must not be in conversions twice");
            // A currency without a conversion is allowed.
            if (config.Currency[currency] is not { } conversion)
                continue;
            findings.Require(conversion is { FromDiamonds: > 0, ToDiamonds: > 0 }, entry, "fromDiamonds and toDiamonds must be above 0");
            // The amount of 1 is only a sample, because all that matters is whether the popup
            // finds the currency.
            findings.Require(
                !conversion.IsSubstitutable || CurrencyConversionPopupUI.VM.FindConvertedCurrency(new(currency, 1)) is not null,
                entry, "isSubstitutable must be false, because the popup that offers diamonds for a missing amount can't show this currency");
        }
    }
}
