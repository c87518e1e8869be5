namespace Brindlefog;

sealed class ShopCheck : ISectionCheck
{
    /// <summary>The map shows the second offer.</summary>
    const int FewestOffers = 2;

    public void Check(ConfigData config, Findings findings)
    {
        var shop = config.Shop;
        List<ShopItemConfig> items = [.. shop.Tabs.SelectMany(tab => tab.All)];
        List<ISpecialShopItemConfig> offers = [.. shop.Specials.All, .. shop.LoserOffers.All];
        foreach (var id in items.Select(item => item.PackageId).Concat(offers.Select(offer => offer.PackageId)).GroupBy(id => id, StringComparer.OrdinalIgnoreCase))
            findings.Require(id.Count() == 1, $"shop, {id.Key}", "has its id for itself, because saves and coupons refer to it");

        findings.Require(shop.SpecialDurations.Count >= FewestOffers && shop.SpecialDurations.All(duration => duration > 0), "shop, specialDurations",
            $"has at least {FewestOffers} places, each with a duration");
        findings.Require(shop.DailySpecial is not null, "shop, dailySpecial", "is there");
        findings.Require(shop.TutorialAvatarPack is { Item.TrapBoni.Count: 0 } && shop.Artefacts.IngameCurrencyShopItems.Any(good => good.Item.TrapBoni.Count == 0),
            "shop", "has a tutorialAvatarPack and an artefact to buy in the tutorial, both without traps");
        foreach (var item in items.Concat(new ShopItemConfig?[] { shop.DailySpecial, shop.TutorialAvatarPack }.OfType<ShopItemConfig>()))
            RewardCheck.Check(config, findings, $"shop, {item.PackageId}", item.Item, item.BonusItems);
        foreach (var item in items)
            findings.Require(item.Item.AvatarBoni.Count > 0 || Pictures.Exists(PackagePicture.NameOf(item.PackageId)), $"shop, {item.PackageId}",
                $"has the picture {PackagePicture.NameOf(item.PackageId)}");
        foreach (var good in shop.Tabs.SelectMany(tab => tab.IngameCurrencyShopItems))
            findings.Require(good.Price > 0, $"shop, {good.PackageId}", "has a price");
        foreach (var good in shop.Tabs.SelectMany(tab => tab.RealMoneyShopItems))
        {
            findings.Require(good.FallbackDiamondCost > 0, $"shop, {good.PackageId}", "has a price in diamonds");
            findings.Require(good.Item.CurrencyBoni.Concat(good.BonusItems.CurrencyBoni).All(amount => amount.Currency != Currency.Diamond),
                $"shop, {good.PackageId}", "contains no diamonds, because it is paid with them");
        }
        foreach (var offer in offers)
        {
            var item = items.Find(candidate => candidate.PackageId.Equals(offer.ReferenceId, StringComparison.OrdinalIgnoreCase));
            findings.Require(item is not null, $"shop, {offer.PackageId}", $"sells a good that there is, not {offer.ReferenceId}");
            findings.Require(item is not IngameShopItemConfig { ApplyResetGoldBonus: true }, $"shop, {offer.PackageId}",
                "sells no gold that grows with resets, because in offers it doesn't grow");
            findings.Require(offer.Discount is >= 0 and < 100, $"shop, {offer.PackageId}", "has a discount below 100 %");
        }

        var sold = items.SelectMany(item => item.Item.AvatarBoni).Select(minion => minion.ShardId).ToHashSet();
        foreach (var minion in config.Avatars.Avatars.Where(minion => minion.Premium && !sold.Contains(minion.ShardId)))
            findings.Require(false, MinionsCheck.Entry(minion), "is sold in the shop, because players can't win it");
        new DiamondArbitrage(config).Check(findings);
    }
}
