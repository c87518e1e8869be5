namespace Brindlefog;

/// <summary>
/// Finds ways to gain diamonds by trading in a circle. A trade is anything that turns one currency into others. Each round through all
/// trades finds longer chains, and with them the most diamonds that a player can get for a currency.
/// </summary>
sealed class DiamondArbitrage(ConfigData config)
{
    /// <summary>The longest chain of trades to be examined, longer than any that players would find.</summary>
    const int MaxChainLength = 12;

    public void Check(Findings findings)
    {
        List<Trade> trades = [.. ShopItems(), .. Conversions(), .. Portals(), .. Spins()];
        var diamondsPerUnit = Enum<Currency>.Values.ToDictionary(currency => currency, currency => currency == Currency.Diamond ? 1.0 : 0);
        for (var length = 0; length < MaxChainLength; length++)
        {
            foreach (var trade in trades)
            {
                var diamonds = trade.Gain.Sum(gain => gain.Amount * diamondsPerUnit.GetValueOrDefault(gain.Currency)) / trade.Price;
                if (trade.Paid == Currency.Diamond && diamonds > 1)
                {
                    findings.Add(trade.Name,
                        $"must not give back more diamonds than it costs, but together with other trades it gives {diamonds:0.##} for each one");
                    return;
                }
                diamondsPerUnit[trade.Paid] = Math.Max(diamondsPerUnit.GetValueOrDefault(trade.Paid), diamonds);
            }
        }
    }

    IEnumerable<Trade> ShopItems()
    {
        List<(ShopItemConfig Item, Currency Currency, double Price)> items =
        [
            .. config.Shop.Tabs.SelectMany(tab => tab.IngameCurrencyShopItems).Select(item => ((ShopItemConfig)item, item.Currency, (double)item.Price)),
            .. config.Shop.Tabs.SelectMany(tab => tab.RealMoneyShopItems).Select(item => ((ShopItemConfig)item, Currency.Diamond, (double)item.FallbackDiamondCost)),
        ];
        foreach (var (item, currency, price) in items.Where(entry => entry.Price > 0))
        {
            List<(Currency, double)> contents =
                [.. item.Item.CurrencyBoni.Concat(item.BonusItems.CurrencyBoni).Select(entry => (entry.Currency, (double)entry.TotalAmount))];
            yield return new($"shop, {item.PackageId}", currency, price, contents);
            var offers = config.Shop.Specials.All.Concat(config.Shop.LoserOffers.All);
            foreach (var offer in offers.Where(offer => offer.ReferenceId == item.PackageId && offer.Discount < 100))
                yield return new($"shop, {offer.PackageId}", currency, price * (1 - offer.Discount / 100), contents);
        }
    }

    /// <summary>Players can pay with diamonds for what their wallet lacks.</summary>
    IEnumerable<Trade> Conversions() =>
        from conversion in config.Currency.Conversions
        where conversion is { IsSubstitutable: true, ToDiamonds: > 0 }
        select new Trade($"currency, {conversion.Currency}", Currency.Diamond, conversion.ToDiamonds, [(conversion.Currency, 1)]);

    /// <summary>
    /// A portal skips stages and pays their rewards. In an event, players can save it for the ten best stages, because the event starts
    /// again every few hours. In the main raid, they pass a stage again only after all the others.
    /// </summary>
    IEnumerable<Trade> Portals()
    {
        foreach (var raid in config.Raids.EventRaids)
        {
            for (var from = 0; from < raid.Stages.Count; from++)
                yield return Portal(raid, raid.Stages.Skip(from).Take(UsePortalView.VM.SKIP_LEVEL_PORTAL));
        }
        yield return Portal(config.Raids.MainRaid, config.Raids.MainRaid.Stages);
    }

    /// <summary>The average of what the wheel pays.</summary>
    IEnumerable<Trade> Spins()
    {
        var wheel = config.DailySpin;
        double totalChance = Math.Max(1, wheel.Rewards.Sum(segment => segment.Chance));
        yield return new("dailySpin, fallbackDiamondCost", Currency.Diamond, Math.Max(1, wheel.FallbackDiamondCost), [(Currency.Spin, 1)]);
        yield return new("dailySpin", Currency.Spin, 1, [.. wheel.Rewards.Select(segment => (segment.Currency, segment.Amount * segment.Chance / totalChance))]);
    }

    static Trade Portal(RaidConfig raid, IEnumerable<RaidStageConfig> stages)
    {
        List<RaidStageConfig> skipped = [.. stages];
        return new($"raids, {raid.Name}, a portal from stage {skipped.FirstOrDefault()?.Level}", Currency.Portal,
            Math.Ceiling((double)skipped.Count / UsePortalView.VM.SKIP_LEVEL_PORTAL),
            [.. Enum<Currency>.Values.Select(currency => (currency, (double)skipped.Sum(stage => stage.Rewards.Currency.GetAmount(currency))))]);
    }

    sealed record Trade(string Name, Currency Paid, double Price, IReadOnlyList<(Currency Currency, double Amount)> Gain);
}
