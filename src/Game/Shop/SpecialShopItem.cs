namespace Brindlefog;

/// <summary>An item at another price. Purchases are counted for the item.</summary>
public sealed class SpecialShopItem(
    CatalogueItem good, ISpecialShopItemConfig config, SpecialShopItemData data, TimeSpan longest, Func<DateTime> getNow, Action<IShopItem> purchase)
    : SpecialShopItemEntry(data, longest, getNow), IShopItem
{
    public string PackageId => config.PackageId;

    /// <summary>Package id of the item.</summary>
    public string ReferenceId => config.ReferenceId;

    public string Name => good.Name;

    public string Description => good.Description;

    public Currency Currency => good.Currency;

    public int Price => (int)MathF.Floor((config.Discount / -100 + 1) * good.Price);

    /// <summary>The price without the offer.</summary>
    public string OldPriceText => ((IShopItem)good).PriceText;

    /// <summary>In percent.</summary>
    public float Discount => config.Discount;

    public RewardConfig Item => good.Item;

    public RewardConfig BonusItems => good.BonusItems;

    public bool ApplyResetGoldBonus => false;

    public int Purchases => good.Purchases;

    public bool CanBePurchased => good.CanBePurchased;

    /// <summary>Its place among the special offers.</summary>
    public int DurationIndex => Data.DurationIndex;

    public void Purchase() => purchase(this);

    public void CompletePurchase() => good.CompletePurchase();
}
