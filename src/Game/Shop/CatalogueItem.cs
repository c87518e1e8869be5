namespace Brindlefog;

/// <summary>An item that the shop sells in a tab, or only in offers.</summary>
public abstract class CatalogueItem(ShopItemConfig config, ShopItemData data, Action<IShopItem> purchase) : ViewModel, IShopItem
{
    public string PackageId => config.PackageId;

    public string Name => Localizer.L(config.Name);

    public string Description => Localizer.L(config.Description);

    public abstract Currency Currency { get; }

    public abstract int Price { get; }

    public RewardConfig Item => config.Item;

    public RewardConfig BonusItems => config.BonusItems;

    public virtual bool ApplyResetGoldBonus => false;

    /// <summary>Sold only in offers.</summary>
    public bool IsHidden => config.IsHidden;

    public int Purchases
    {
        get => data.Purchases;
        private set => setProperty(() => data.Purchases, purchases => data.Purchases = purchases, value);
    }

    public bool CanBePurchased => config.MaxPurchases < 1 || Purchases < config.MaxPurchases;

    public void Purchase() => purchase(this);

    public void CompletePurchase() => Purchases++;
}

/// <summary>Sold for a currency of the game.</summary>
public sealed class IngameShopItem(IngameShopItemConfig config, ShopItemData data, Action<IShopItem> purchase) : CatalogueItem(config, data, purchase)
{
    public override Currency Currency => config.Currency;

    public override int Price => config.Price;

    public override bool ApplyResetGoldBonus => config.ApplyResetGoldBonus;
}

/// <summary>Sold for real money where there is a store, and here for diamonds.</summary>
public sealed class PaymentShopItem(PaymentShopItemConfig config, ShopItemData data, Action<IShopItem> purchase) : CatalogueItem(config, data, purchase)
{
    public override Currency Currency => Currency.Diamond;

    public override int Price => config.FallbackDiamondCost;

    /// <summary>Percentage of extra content, not a lower price.</summary>
    public int Discount => config.Item.Discount;

    /// <summary>Whether it can only be bought once.</summary>
    public bool IsExclusive => config.MaxPurchases == 1;
}
