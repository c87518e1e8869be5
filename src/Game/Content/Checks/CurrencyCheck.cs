namespace Brindlefog;

sealed class CurrencyCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        foreach (var currency in Enum<Currency>.Values)
        {
            var entry = $"currency, {currency}";
            findings.Require(config.Currency.StartCurrency.GetAmount(currency) >= 0, entry, "isn't below 0 for new players");
            findings.Require(
                config.Currency.Conversions.Count(conversion => conversion.Currency == currency) <= 1, entry, "is listed once");
            if (config.Currency[currency] is not { } conversion)
                continue;
            findings.Require(conversion is { FromDiamonds: > 0, ToDiamonds: > 0 }, entry, "has both rates above 0");
            findings.Require(
                !conversion.IsSubstitutable || CurrencyConversionPopupUI.VM.FindConvertedCurrency(new(currency, 1)) is not null,
                entry, "can't be substitutable, because the popup that offers diamonds for it can't show it");
        }
    }
}
