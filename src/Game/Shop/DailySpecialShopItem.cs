/*
 * Offers a configured reward at no cost and ties it to a one-day timer. Purchase only hands the
 * item to the callback and changes nothing itself. The shop later calls CompletePurchase, which
 * counts the purchase and restarts the timer.
 */
namespace Brindlefog;

/// <summary>A free item. It can be taken when its timer has expired, once a day.</summary>
public sealed class DailySpecialShopItem(IngameShopItemConfig config, SpecialShopItemData data, Func<DateTime> getNow, Action<IShopItem> purchase)
    : SpecialShopItemEntry(data, Period, getNow), IShopItem
{
    public static readonly TimeSpan Period = TimeSpan.FromDays(1);

    public string PackageId => config.PackageId;

    public string Name => Localizer.L(config.Name);

    public string Description => Localizer.L(config.Description);

    public Currency Currency => Currency.Gold;

    public int Price => 0;

    public RewardConfig Item => config.Item;

    public RewardConfig BonusItems => config.BonusItems;

    public bool ApplyResetGoldBonus => config.ApplyResetGoldBonus;

    public int Purchases => Data.Purchases;

    /// <summary>
    /// A MaxPurchases below 1 means no limit. With 3, the item stays unavailable after the third
    /// purchase, even once the timer has expired.
    /// </summary>
    public bool CanBePurchased => IsExpired && (config.MaxPurchases < 1 || Purchases < config.MaxPurchases);

    public void Purchase() => purchase(this);

    public void CompletePurchase()
    {
        // Counted before the restart, so that code reacting to the timer already sees the new
        // count.
        Data.Purchases++;
        ExtendDuration();
    }

    void ExtendDuration()
    {
        Restart();
        Update();
    }
}
