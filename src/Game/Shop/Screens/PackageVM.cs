namespace Brindlefog;

/// <summary>A package on sale, as every card and popup of the shop shows it.</summary>
public abstract class PackageVM : ViewModel
{
    readonly IShopItem item;
    readonly Currencies currencies;
    readonly ShopDude.VM keeper;

    /// <param name="packageId">Of the good, by which its picture is found.</param>
    /// <param name="keeper">Says what there is to say about it.</param>
    protected PackageVM(IShopItem item, string packageId, Avatars avatars, Currencies currencies, ShopDude.VM keeper)
    {
        (this.item, PackageId, this.currencies, this.keeper) = (item, packageId, currencies, keeper);
        if (item.Item.AvatarBoni is [{ NamesOneMinion: true } shards])
            Minion = avatars.GetConfig(shards.ShardId)?.Name;
        currencies.PropertyChanged += CountMoney;
        IsTooDear = IsShort;
    }

    public string PackageId { get; }

    /// <summary>The one whose shards are in it, if they are all of one.</summary>
    public string? Minion { get; }

    public string Name => item.Name;

    public string Description => item.Description;

    public string Price => item.PriceText;

    public IReadOnlyList<PackageContent> Contents => PackageContent.Of(item.Item);

    public IReadOnlyList<PackageContent> Bonuses => PackageContent.Of(item.BonusItems);

    public bool IsTooDear { get; private set => setProperty(ref field, value); }

    /// <summary>Nobody helps out with trophies.</summary>
    public bool IsOutOfReach => IsShort && item.Currency == Currency.Trophy;

    bool IsShort => currencies[item.Currency] < item.Price;

    /// <summary>What a small card has no room for, he says as well.</summary>
    public void Describe() => keeper.Say(Bonuses.Count == 0 ? Description : $"{Description} {string.Join(' ', Contents.Concat(Bonuses))}");

    public void Purchase()
    {
        if (IsOutOfReach)
            keeper.Say(Localizer.L(LC.SHOP_TROPHIES_MISSING));
        else
            item.Purchase();
    }

    protected override void onDispose() => currencies.PropertyChanged -= CountMoney;

    void CountMoney(object sender, PropertyChange change) => IsTooDear = IsShort;
}
