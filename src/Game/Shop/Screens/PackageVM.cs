namespace Brindlefog;

/// <summary>Base for every item and offer on screen.</summary>
public abstract class PackageVM : ViewModel
{
    readonly IShopItem item;
    readonly Currencies currencies;
    readonly ShopDude.VM shopDude;

    /// <param name="packageId">Of the item that is sold, by which its image is found.</param>
    /// <param name="shopDude">Says the description.</param>
    protected PackageVM(IShopItem item, string packageId, Avatars avatars, Currencies currencies, ShopDude.VM shopDude)
    {
        (this.item, PackageId, this.currencies, this.shopDude) = (item, packageId, currencies, shopDude);
        if (item.Item.AvatarBoni is [{ NamesOneMinion: true } shards])
            Minion = avatars.GetConfig(shards.ShardId)?.Name;
        currencies.PropertyChanged += OnCurrenciesChanged;
        IsTooExpensive = LacksMoney;
    }

    public string PackageId { get; }

    /// <summary>The minion whose shards are in the package; null if there are none, or those of several minions.</summary>
    public string? Minion { get; }

    public string Name => item.Name;

    public string Description => item.Description;

    public string Price => item.PriceText;

    public IReadOnlyList<PackageContent> Contents => PackageContent.Of(item.Item);

    public IReadOnlyList<PackageContent> Bonuses => PackageContent.Of(item.BonusItems);

    public bool IsTooExpensive { get; private set => setProperty(ref field, value); }

    /// <summary>Whether trophies are missing, which can't be replaced by diamonds.</summary>
    public bool LacksTrophies => LacksMoney && item.Currency == Currency.Trophy;

    bool LacksMoney => currencies[item.Currency] < item.Price;

    /// <summary>With bonuses the shopkeeper also lists the content, because small cards have no space for the amounts.</summary>
    public void Describe() => shopDude.Say(Bonuses.Count == 0 ? Description : $"{Description} {string.Join(' ', Contents.Concat(Bonuses))}");

    public void Purchase()
    {
        if (LacksTrophies)
            shopDude.Say(Localizer.L(LC.SHOP_TROPHIES_MISSING));
        else
            item.Purchase();
    }

    protected override void onDispose() => currencies.PropertyChanged -= OnCurrenciesChanged;

    void OnCurrenciesChanged(object sender, PropertyChange change) => IsTooExpensive = LacksMoney;
}
