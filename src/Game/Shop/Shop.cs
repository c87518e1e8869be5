namespace Brindlefog;

/// <summary>
/// Sells the items of its tabs, special offers that run for a while, and offers after a lost fight. Once a day something is free.
/// What was bought arrives as a reward. An item and its offers share one purchase limit.
/// </summary>
public sealed partial class Shop : ViewModel
{
    readonly ShopConfig config;
    readonly ShopData data;
    readonly Func<DateTime> getNow;
    readonly Currencies currencies;
    readonly Rewards rewards;
    readonly RandomGenerator random;
    readonly Action save;
    readonly IReadOnlyList<CatalogueItem> catalogue;
    bool isAdsFreeForever;

    public Shop(
        ShopConfig config, ShopData data, Func<DateTime> getNow, Currencies currencies, Rewards rewards, Ads ads, RandomGenerator random, Action save)
    {
        (this.config, this.data, this.getNow) = (config, data, getNow);
        (this.currencies, this.rewards, this.random, this.save) = (currencies, rewards, random, save);
        catalogue =
        [
            .. config.Tabs.SelectMany(tab => tab.RealMoneyShopItems).Select(item => new PaymentShopItem(item, GetOrAddRecord(item), Purchase)),
            .. config.Tabs.SelectMany(tab => tab.IngameCurrencyShopItems).Select(item => new IngameShopItem(item, GetOrAddRecord(item), Purchase)),
        ];
        if (config.TutorialAvatarPack is { } pack)
            TutorialAvatarPack = new(pack, new(pack.PackageId), Purchase);
        if (config.DailySpecial is { } daily)
            CurrentDailySpecial = new(daily, data.DailySpecial ??= new(daily.PackageId, getNow() + DailySpecialShopItem.Period, durationIndex: 0), getNow, Purchase);
        observe(ads, its => OnAdsFreeChanged(its.IsAdsFreeForever));
        OpenOffers();
    }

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

    /// <summary>Its purchases aren't saved, so it can be bought again after a restart.</summary>
    public IngameShopItem? TutorialAvatarPack { get; }

    /// <summary>Traps aren't sold during the tutorial.</summary>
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

    /// <summary>Whether the player may buy it, regardless of the price.</summary>
    public bool IsPurchasable(IShopItem item) =>
        item.CanBePurchased
        && !item.Item.HasUnsupportedContent && !item.BonusItems.HasUnsupportedContent
        && !(item.Item.AdFreeBoni.Count > 0 && isAdsFreeForever)
        && !(item.Item.TrapBoni.Count > 0 && IsInTutorial);

    /// <summary>Ignores the case.</summary>
    public CatalogueItem? FindItem(string packageId) => catalogue.FirstOrDefault(item => item.PackageId.Equals(packageId, StringComparison.OrdinalIgnoreCase));

    /// <summary>Also finds running special offers, and offers after a lost fight.</summary>
    public IShopItem? FindFromAllShopItem(string packageId) =>
        FindItem(packageId) as IShopItem
        ?? AllLoserShopItems.Concat(CurrentSpecialShopItems).FirstOrDefault(offer => offer.PackageId.Equals(packageId, StringComparison.OrdinalIgnoreCase));

    /// <summary>Takes the price that the item shows. The player may first be asked to pay with diamonds instead.</summary>
    void Purchase(IShopItem item)
    {
        if (!IsPurchasable(item))
            return;
        var price = new CurrencyData(item.Currency, item.Price);
        currencies.Remove(price, isPaid =>
        {
            if (!isPaid)
                return;
            // It may have been sold out while the player was deciding whether to pay with diamonds.
            if (item.CanBePurchased)
                onPurchase(item);
            else
                currencies.Add(price);
        });
    }

    /// <summary>Delivers an item that has been paid for.</summary>
    void onPurchase(IShopItem item)
    {
        rewards.Enqueue(item.Item, item.BonusItems, forceReward: false, item.ApplyResetGoldBonus);
        item.CompletePurchase();
        save();
        UpdateTabs();
        OnPurchase?.Invoke(item);
    }

    void OnAdsFreeChanged(bool isAdsFreeForever)
    {
        this.isAdsFreeForever = isAdsFreeForever;
        UpdateTabs();
    }

    void UpdateTabs()
    {
        (PremiumShopItems, PremiumPaymentItems) = GetItems(config.Premium);
        (ResourceShopItems, ResourcePaymentItems) = GetItems(config.Resources);
        (CurrentArtefactShopItems, CurrentArtefactPaymentItems) = GetItems(config.Artefacts);
        (CurrentAvatarShopItems, CurrentAvatarPaymentItems) = GetItems(config.Avatars);
        (CurrentOtherShopItems, CurrentOtherPaymentItems) = GetItems(config.Others);
    }

    (IReadOnlyList<IngameShopItem> Ingame, IReadOnlyList<PaymentShopItem> Payment) GetItems(ShopConfig.ShopItemConfigCollection tab)
    {
        var ids = tab.All.Select(item => item.PackageId).ToHashSet();
        List<CatalogueItem> items = [.. catalogue.Where(item => ids.Contains(item.PackageId) && IsPurchasable(item))];
        return ([.. items.OfType<IngameShopItem>()], [.. items.OfType<PaymentShopItem>()]);
    }

    ShopItemData GetOrAddRecord(ShopItemConfig item)
    {
        var record = data.ShopItemData.Find(record => record.ConfigId == item.PackageId);
        if (record is null)
            data.ShopItemData.Add(record = new(item.PackageId));
        return record;
    }
}
