namespace Brindlefog;

/// <summary>Bonuses on currency gains: the saved ones, and for gold also those from resets and advertisements.</summary>
public sealed class CurrencyBoni(CurrencyBoniData currencyBoniData, Ads ads, IGoldBoost reset)
{
    public const string SOURCE_ADS = "ads";
    public const string SOURCE_RESET = "reset";

    public void GainBonus(CurrencyBonusValue value, bool replace)
    {
        if (replace)
            currencyBoniData.Replace(value);
        else
            currencyBoniData.Add(value);
    }

    public CurrencyBoniCalculation GetCalculation(Currency currency)
    {
        List<CurrencyBonusValue> boni = [.. currencyBoniData[currency]];
        if (currency == Currency.Gold)
        {
            boni.Add(new CurrencyBonusValue(Currency.Gold, reset.GoldBoost, SOURCE_RESET));
            if (ads.RewardBonus.IsActive)
                boni.Add(new CurrencyBonusValue(Currency.Gold, ads.RewardBonus.BonusFactor, SOURCE_ADS));
        }
        return new CurrencyBoniCalculation(currency, boni);
    }

    /// <summary>The factor for gains, 1 without a bonus.</summary>
    public float TotalBonus(Currency currency) => 1 + GetCalculation(currency).TotalBonus / 100;
}
