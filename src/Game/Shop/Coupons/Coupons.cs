/*
 * Turns the package of a valid coupon into queued rewards. CouponModule raises CouponRedeemable,
 * and the handler looks up each entry first among the shop items, then among the currencies. It
 * runs synchronously inside the module's check, before the module saves, so what it enqueues comes
 * ahead of that save.
 */
namespace Brindlefog;

/// <summary>Gives the player the content of valid coupon codes.</summary>
public sealed class Coupons : Model
{
    const string HardCurrency = "hardcurrency", SoftCurrency = "softcurrency", Experience = "experience";

    readonly Shop shop;
    readonly Rewards rewards;

    public Coupons(CouponModule module, Shop shop, Rewards rewards)
    {
        (Module, this.shop, this.rewards) = (module, shop, rewards);
        module.CouponRedeemable += RedeemCouponPackage;
    }

    public CouponModule Module { get; }

    /// <summary>Unknown entries are skipped, so that the player still gets the rest.</summary>
    public void RedeemCouponPackage(IReadOnlyDictionary<string, double> package)
    {
        // Amounts below 1 are passed over without a log entry, because they would be cut to zero
        // in Give.
        foreach (var (key, amount) in package)
            if (amount >= 1 && !Give(key, amount))
                Log.Error($"Coupon Key Unknown : {key}");
    }

    /// <summary>
    /// Disposes the module as well, although it was passed in, so nothing else may use it
    /// afterwards.
    /// </summary>
    protected override void onDispose()
    {
        Module.CouponRedeemable -= RedeemCouponPackage;
        Module.Dispose();
    }

    /// <returns>False if the key is unknown.</returns>
    bool Give(string key, double amount)
    {
        // Fractions are dropped: 2.9 gives two items, or 2 of a currency.
        var count = (long)amount;
        if (shop.FindFromAllShopItem(key) is { } item)
        {
            for (var i = 0L; i < count; i++)
                rewards.Enqueue(item.Item, item.BonusItems, forceReward: false, applyResetGoldBonus: false);
            return true;
        }
        if (FindCurrency(key) is { } currency)
        {
            rewards.Enqueue(new CurrencyData(currency, count));
            return true;
        }
        // Coupons may contain experience, but players have none in this game.
        return key.Equals(Experience, StringComparison.OrdinalIgnoreCase);
    }

    static Currency? FindCurrency(string key)
    {
        foreach (var currency in Enum<Currency>.Values)
            if (key.Equals(currency.ToString(), StringComparison.OrdinalIgnoreCase))
                return currency;
        // Reached only if no enum name matches. The key is lowered first, so the constants must
        // stay in lower case.
        return key.ToLowerInvariant() switch
        {
            HardCurrency => Currency.Diamond,
            SoftCurrency => Currency.Gold,
            _ => null,
        };
    }
}
