namespace Brindlefog;

public sealed partial class Shop
{
    /// <summary>Slot of the offer that the map shows.</summary>
    const int FeaturedSlot = 1;

    /// <summary>At most one for each slot. Those that end soonest come first.</summary>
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
        FillSlots([]);
    }

    /// <summary>Continues the saved offers. Those whose item is no longer sold are replaced.</summary>
    void OpenOffers()
    {
        List<SpecialShopItem> running = [.. data.Specials.Select(record => CreateOffer(config.Specials, record)).OfType<SpecialShopItem>()];
        // Offers for the game's own currencies aren't shown after a lost fight.
        loserOffers =
        [
            .. config.LoserOffers.RealMoneyShopItems
                .Select(offer => CreateOffer(config.LoserOffers, GetOrAddLoserRecord(offer))).OfType<SpecialShopItem>(),
        ];
        data.Specials.RemoveAll(record => !running.Concat(loserOffers).Any(offer => offer.Data == record));
        FillSlots(running);
    }

    void UpdateOffers()
    {
        var hasAnyEnded = false;
        for (var i = 0; i < CurrentSpecialShopItems.Count; i++)
        {
            CurrentSpecialShopItems[i].Update();
            hasAnyEnded |= HasEnded(CurrentSpecialShopItems[i]);
        }
        if (!hasAnyEnded)
            return;
        data.Specials.RemoveAll(record => CurrentSpecialShopItems.Any(offer => offer.Data == record && HasEnded(offer)));
        FillSlots([.. CurrentSpecialShopItems.Where(offer => !HasEnded(offer))]);
    }

    bool HasEnded(SpecialShopItem offer) => offer.IsExpired || !IsPurchasable(offer);

    void FillSlots(List<SpecialShopItem> offers)
    {
        for (var slot = 0; slot < config.SpecialDurations.Count; slot++)
        {
            if (offers.Exists(offer => offer.DurationIndex == slot) || GetRandomSpecialItemConfigId() is not { } id)
                continue;
            var record = new SpecialShopItemData(id, getNow() + TimeSpan.FromSeconds(config.SpecialDurations[slot]), slot);
            data.Specials.Add(record);
            offers.Add(CreateOffer(config.Specials, record)!);
        }
        // Set first, because subscribers to the list below read it.
        CurrentSpecial = offers.Find(offer => offer.DurationIndex == FeaturedSlot);
        CurrentSpecialShopItems = [.. offers.OrderBy(offer => offer.RemainingOfferDuration)];
        HasNewSpecialOffers = offers.Exists(offer => offer.Data.IsNew);
    }

    /// <summary>A random offer that doesn't run yet, forced ones first. Null if there is none.</summary>
    string? GetRandomSpecialItemConfigId()
    {
        List<ISpecialShopItemConfig> available =
        [
            .. from offer in config.Specials.All
               where !data.Specials.Exists(record => record.PackageId == offer.PackageId)
               where FindItem(offer.ReferenceId) is { } item && IsPurchasable(item)
               select offer,
        ];
        var forced = available.FindAll(offer => offer.ForcedShow);
        var pool = forced.Count > 0 ? forced : available;
        return pool.Count == 0 ? null : pool[random.Range(0, pool.Count)].PackageId;
    }

    /// <summary>Null if the offer or its item is no longer configured.</summary>
    SpecialShopItem? CreateOffer(ShopConfig.SpecialShopItemConfigCollection offers, SpecialShopItemData record)
    {
        if (offers.All.FirstOrDefault(offer => offer.PackageId == record.PackageId) is not { } offer || FindItem(offer.ReferenceId) is not { } item)
            return null;
        var duration = TimeSpan.FromSeconds(config.SpecialDurations.ElementAtOrDefault(record.DurationIndex));
        return new(item, offer, record, duration, getNow, Purchase);
    }

    /// <summary>Offers after a lost fight don't expire and have no slot. Their records have placeholders for both.</summary>
    SpecialShopItemData GetOrAddLoserRecord(ISpecialShopItemConfig offer)
    {
        var record = data.Specials.Find(record => record.PackageId == offer.PackageId);
        if (record is null)
            data.Specials.Add(record = new(offer.PackageId, DateTime.MinValue, durationIndex: 0));
        return record;
    }
}
