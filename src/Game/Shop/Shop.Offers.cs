namespace Brindlefog;

public sealed partial class Shop
{
    /// <summary>Place of the offer that the map shows.</summary>
    const int FeaturedPlace = 1;

    /// <summary>One for each place. Those that end soonest come first.</summary>
    public IReadOnlyList<SpecialShopItem> CurrentSpecialShopItems { get; private set => setProperty(ref field, value); } = [];

    /// <summary>The offer that the map shows; null if there is none.</summary>
    public SpecialShopItem? CurrentSpecial { get; private set => setProperty(ref field, value); }

    /// <summary>True until the player has looked at them.</summary>
    public bool HasNewSpecialOffers { get; private set => setProperty(ref field, value); }

    /// <summary>Offered after a lost fight.</summary>
    public IEnumerable<SpecialShopItem> AllLoserShopItems => loserOffers.Where(IsPurchasable);

    IReadOnlyList<SpecialShopItem> loserOffers = [];

    public void MarkAllSpecialOffersAsViewed()
    {
        foreach (var record in data.Specials)
            record.IsNew = false;
        HasNewSpecialOffers = false;
    }

    /// <summary>Replaces all of them with new ones. For developers.</summary>
    public void RefreshSpecialOffers()
    {
        data.Specials.RemoveAll(record => CurrentSpecialShopItems.Any(offer => offer.Data == record));
        FillPlaces([]);
    }

    /// <summary>Continues the saved offers. Those whose item is no longer sold are replaced.</summary>
    void OpenOffers()
    {
        List<SpecialShopItem> running = [.. data.Specials.Select(record => MakeOffer(config.Specials, record)).OfType<SpecialShopItem>()];
        loserOffers = [.. config.LoserOffers.RealMoneyShopItems.Select(offer => MakeOffer(config.LoserOffers, LoserRecordOf(offer))).OfType<SpecialShopItem>()];
        data.Specials.RemoveAll(record => !running.Concat(loserOffers).Any(offer => offer.Data == record));
        FillPlaces(running);
    }

    void UpdateOffers()
    {
        var isAnyOver = false;
        for (var i = 0; i < CurrentSpecialShopItems.Count; i++)
        {
            CurrentSpecialShopItems[i].Update();
            isAnyOver |= IsOver(CurrentSpecialShopItems[i]);
        }
        if (!isAnyOver)
            return;
        data.Specials.RemoveAll(record => CurrentSpecialShopItems.Any(offer => offer.Data == record && IsOver(offer)));
        FillPlaces([.. CurrentSpecialShopItems.Where(offer => !IsOver(offer))]);
    }

    bool IsOver(SpecialShopItem offer) => offer.IsExpired || !IsPurchasable(offer);

    void FillPlaces(List<SpecialShopItem> offers)
    {
        for (var place = 0; place < config.SpecialDurations.Count; place++)
        {
            if (offers.Exists(offer => offer.DurationIndex == place) || GetRandomSpecialItemConfigId() is not { } id)
                continue;
            var record = new SpecialShopItemData(id, getNow() + TimeSpan.FromSeconds(config.SpecialDurations[place]), place);
            data.Specials.Add(record);
            offers.Add(MakeOffer(config.Specials, record)!);
        }
        // Set first, because subscribers to the list below read it.
        CurrentSpecial = offers.Find(offer => offer.DurationIndex == FeaturedPlace);
        CurrentSpecialShopItems = [.. offers.OrderBy(offer => offer.RemainingOfferDuration)];
        HasNewSpecialOffers = offers.Exists(offer => offer.Data.IsNew);
    }

    /// <summary>A random offer that doesn't run yet, forced ones first. Null if there is none.</summary>
    string? GetRandomSpecialItemConfigId()
    {
        List<ISpecialShopItemConfig> free =
        [
            .. from offer in config.Specials.All
               where !data.Specials.Exists(record => record.PackageId == offer.PackageId)
               where FindItem(offer.ReferenceId) is { } item && IsPurchasable(item)
               select offer,
        ];
        var forced = free.FindAll(offer => offer.ForcedShow);
        var pool = forced.Count > 0 ? forced : free;
        return pool.Count == 0 ? null : pool[random.Range(0, pool.Count)].PackageId;
    }

    /// <summary>Null if the offer or its item is no longer configured.</summary>
    SpecialShopItem? MakeOffer(ShopConfig.SpecialShopItemConfigCollection offers, SpecialShopItemData record)
    {
        if (offers.All.FirstOrDefault(offer => offer.PackageId == record.PackageId) is not { } offer || FindItem(offer.ReferenceId) is not { } item)
            return null;
        var duration = TimeSpan.FromSeconds(config.SpecialDurations.ElementAtOrDefault(record.DurationIndex));
        return new(item, offer, record, duration, getNow, Purchase);
    }

    SpecialShopItemData LoserRecordOf(ISpecialShopItemConfig offer)
    {
        var record = data.Specials.Find(record => record.PackageId == offer.PackageId);
        if (record is null)
            data.Specials.Add(record = new(offer.PackageId, DateTime.MinValue, 0));
        return record;
    }
}
