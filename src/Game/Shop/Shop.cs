namespace Brindlefog;

/// <summary>
/// Sells the goods of its tabs, special offers that run for a while, and offers to losers; once a day something is free. What was
/// bought comes by the rewards. Each good, offer or not, is sold only as often as its limit says.
/// </summary>
public sealed partial class Shop : ViewModel
{
    readonly ShopConfig config;
    readonly ShopData data;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Rewards rewards;
    readonly RandomGenerator chance;
    readonly Action save;
    readonly IReadOnlyList<CatalogueItem> catalogue;
    bool isAdsFreeForever;

    public Shop(
        ShopConfig config, ShopData data, Func<DateTime> getNow, Currencies currencies, Rewards rewards, Ads ads, RandomGenerator chance, Action save)
    {
        (this.config, this.data, this.getNow) = (config, data, getNow);
        (this.currencies, this.rewards, this.chance, this.save) = (currencies, rewards, chance, save);
        catalogue =
        [
            .. config.Tabs.SelectMany(tab => tab.RealMoneyShopItems).Select(good => new PaymentShopItem(good, RecordOf(good), Purchase)),
            .. config.Tabs.SelectMany(tab => tab.IngameCurrencyShopItems).Select(good => new IngameShopItem(good, RecordOf(good), Purchase)),
        ];
        if (config.TutorialAvatarPack is { } pack)
            TutorialAvatarPack = new(pack, new(pack.PackageId), Purchase);
        if (config.DailySpecial is { } daily)
            CurrentDailySpecial = new(daily, data.DailySpecial ??= new(daily.PackageId, getNow() + DailySpecialShopItem.Period, 0), getNow, Purchase);
        follow(ads, its => Restock(its.IsAdsFreeForever));
        OpenOffers();
    }

    /// <summary>Raised with what the player has just bought.</summary>
    public event Action<IShopItem>? OnPurchase;

    public IReadOnlyList<IngameShopItem> PremiumShopItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<PaymentShopItem> PremiumPaymentItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<IngameShopItem> ResourceShopItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<PaymentShopItem> ResourcePaymentItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<IngameShopItem> CurrentAvatarShopItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<PaymentShopItem> CurrentAvatarPaymentItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<IngameShopItem> CurrentArtefactShopItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<PaymentShopItem> CurrentArtefactPaymentItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<IngameShopItem> CurrentOtherShopItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public IReadOnlyList<PaymentShopItem> CurrentOtherPaymentItems { get; private set => setProperty(ref field, value, Enumerable.SequenceEqual); } = [];

    public DailySpecialShopItem? CurrentDailySpecial { get; }

    /// <summary>Can be bought anew in every run of the game.</summary>
    public IngameShopItem? TutorialAvatarPack { get; }

    /// <summary>Traps are sold to those who know how to set them.</summary>
    public bool IsInTutorial
    {
        get;
        set
        {
            if (setProperty(ref field, value))
                UpdateTabs();
        }
    }

    public void Update()
    {
        UpdateOffers();
        CurrentDailySpecial?.Update();
    }

    /// <summary>Whether the player may have it, whatever it costs.</summary>
    public bool IsPurchasable(IShopItem item) =>
        item.CanBePurchased
        && !item.Item.HasUnsupportedContent && !item.BonusItems.HasUnsupportedContent
        && !(item.Item.AdFreeBoni.Count > 0 && isAdsFreeForever)
        && !(item.Item.TrapBoni.Count > 0 && IsInTutorial);

    /// <summary>A good of the catalogue, in whatever letter case.</summary>
    public CatalogueItem? FindItem(string packageId) => catalogue.FirstOrDefault(good => good.PackageId.Equals(packageId, StringComparison.OrdinalIgnoreCase));

    /// <summary>Also an offer that runs, or one for losers.</summary>
    public IShopItem? FindFromAllShopItem(string packageId) =>
        FindItem(packageId) as IShopItem
        ?? AllLoserShopItems.Concat(CurrentSpecialShopItems).FirstOrDefault(offer => offer.PackageId.Equals(packageId, StringComparison.OrdinalIgnoreCase));

    /// <summary>Takes the price that the item shows. The wallet may ask the player first, or show where to get more.</summary>
    void Purchase(IShopItem item)
    {
        if (!IsPurchasable(item))
            return;
        var price = new CurrencyData(item.Currency, item.Price);
        currencies.Remove(price, isPaid =>
        {
            if (!isPaid)
                return;
            // The last one may be gone while the player was thinking about paying with diamonds.
            if (item.CanBePurchased)
                onPurchase(item);
            else
                currencies.Add(price);
        });
    }

    void onPurchase(IShopItem item)
    {
        rewards.Enqueue(item.Item, item.BonusItems, forceReward: false, item.ApplyResetGoldBonus);
        item.CompletePurchase();
        save();
        UpdateTabs();
        OnPurchase?.Invoke(item);
    }

    void Restock(bool isAdsFreeForever)
    {
        this.isAdsFreeForever = isAdsFreeForever;
        UpdateTabs();
    }

    void UpdateTabs()
    {
        (PremiumShopItems, PremiumPaymentItems) = GoodsOf(config.Premium);
        (ResourceShopItems, ResourcePaymentItems) = GoodsOf(config.Resources);
        (CurrentArtefactShopItems, CurrentArtefactPaymentItems) = GoodsOf(config.Artefacts);
        (CurrentAvatarShopItems, CurrentAvatarPaymentItems) = GoodsOf(config.Avatars);
        (CurrentOtherShopItems, CurrentOtherPaymentItems) = GoodsOf(config.Others);
    }

    (IReadOnlyList<IngameShopItem> Ingame, IReadOnlyList<PaymentShopItem> Payment) GoodsOf(ShopConfig.ShopItemConfigCollection tab)
    {
        var ids = tab.All.Select(good => good.PackageId).ToHashSet();
        List<CatalogueItem> goods = [.. catalogue.Where(good => ids.Contains(good.PackageId) && IsPurchasable(good))];
        return ([.. goods.OfType<IngameShopItem>()], [.. goods.OfType<PaymentShopItem>()]);
    }

    ShopItemData RecordOf(ShopItemConfig good)
    {
        var record = data.ShopItemData.Find(record => record.ConfigId == good.PackageId);
        if (record is null)
            data.ShopItemData.Add(record = new(good.PackageId));
        return record;
    }
}
