namespace Brindlefog;

/// <summary>An item at another price. Purchases are counted for the item.</summary>
public sealed class SpecialShopItem(
    CatalogueItem item, ISpecialShopItemConfig config, SpecialShopItemData data, TimeSpan duration, Func<DateTime> getNow, Action<IShopItem> purchase)
    : SpecialShopItemEntry(data, duration, getNow), IShopItem
{
    public string PackageId => config.PackageId;

    /// <summary>Package id of the item.</summary>
    public string ReferenceId => config.ReferenceId;

    public string Name => item.Name;

    public string Description => item.Description;

    public Currency Currency => item.Currency;

    public int Price => (int)MathF.Floor((1 - config.Discount / 100) * item.Price);

    /// <summary>The price without the offer.</summary>
    public string OldPriceText => ((IShopItem)item).PriceText;

    /// <summary>In percent.</summary>
    public float Discount => config.Discount;

    public RewardConfig Item => item.Item;

    public RewardConfig BonusItems => item.BonusItems;

    public bool ApplyResetGoldBonus => false;

    public int Purchases => item.Purchases;

    public bool CanBePurchased => item.CanBePurchased;

    /// <summary>Its slot among the special offers.</summary>
    public int DurationIndex => Data.DurationIndex;

    public void Purchase() => purchase(this);

    public void CompletePurchase() => item.CompletePurchase();
}
