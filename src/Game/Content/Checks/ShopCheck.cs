/*
 * Tests the shop's tabs, its special offers and the separate daily and tutorial packs. Check first
 * gathers the items of all tabs and the offers of both kinds into two lists, which most of the
 * later rules share. Offers hold only a reference to an item, so they are resolved against the
 * first list, while contents go to RewardCheck. At the end, premium minions are compared with what
 * is sold, and DiamondArbitrage gets the whole configuration.
 */
namespace Brindlefog;

sealed class ShopCheck : ISectionCheck
{
    /// <summary>The map shows the second offer.</summary>
    const int MinOffers = 2;

    public void Check(ConfigData config, Findings findings)
    {
        var shop = config.Shop;
        List<ShopItemConfig> items = [.. shop.Tabs.SelectMany(tab => tab.All)];
        List<ISpecialShopItemConfig> offers = [.. shop.Specials.All, .. shop.LoserOffers.All];
        var ids = items.Select(item => item.PackageId).Concat(offers.Select(offer => offer.PackageId));
        // Ignores case, so "Pack" and "pack" collide, just as the lookup of a referenceId below
        // ignores it.
        foreach (var same in ids.GroupBy(id => id, StringComparer.OrdinalIgnoreCase))
            findings.Require(same.Count() == 1, $"shop, {same.Key}", "id must belong to only one item or offer, because saves and coupons refer to it");

        findings.Require(shop.SpecialDurations.Count >= MinOffers && shop.SpecialDurations.All(duration => duration > 0), "shop, specialDurations",
            $"must have at least {MinOffers} entries, all above 0");
        findings.Require(shop.DailySpecial is not null, "shop, dailySpecial", "must not be missing");
        // The pattern fails for a missing pack as well as for one with traps.
        findings.Require(shop.TutorialAvatarPack is { Item.TrapBoni.Count: 0 }, "shop, tutorialAvatarPack", "must exist, and must not contain traps");
        findings.Require(shop.Artefacts.IngameCurrencyShopItems.Any(item => item.Item.TrapBoni.Count == 0), "shop, artefacts",
            "ingameItems must have an item without traps, because the tutorial buys one");
        // OfType drops the null entries, so a missing daily or tutorial pack is reported above and
        // doesn't get as far as RewardCheck.
        foreach (var item in items.Concat(new ShopItemConfig?[] { shop.DailySpecial, shop.TutorialAvatarPack }.OfType<ShopItemConfig>()))
            RewardCheck.Check(config, findings, $"shop, {item.PackageId}", item.Item, item.BonusItems);
        foreach (var item in items)
        {
            // Only items without minions need a picture named after their id.
            findings.Require(item.Item.AvatarBoni.Count > 0 || Pictures.Exists(PackagePicture.NameOf(item.PackageId)), $"shop, {item.PackageId}",
                $"must have the picture {PackagePicture.NameOf(item.PackageId)} in content/art");
        }
        foreach (var item in shop.Tabs.SelectMany(tab => tab.IngameCurrencyShopItems))
            findings.Require(item.Price > 0, $"shop, {item.PackageId}", $"price must be above 0, but is {item.Price}");
        foreach (var item in shop.Tabs.SelectMany(tab => tab.RealMoneyShopItems))
        {
            findings.Require(item.FallbackDiamondCost > 0, $"shop, {item.PackageId}", $"fallbackDiamondCost must be above 0, but is {item.FallbackDiamondCost}");
            // Covers the bonus as well as the item itself, because diamonds in either would flow
            // back to the player who paid with them.
            findings.Require(item.Item.CurrencyBoni.Concat(item.BonusItems.CurrencyBoni).All(amount => amount.Currency != Currency.Diamond),
                $"shop, {item.PackageId}", "must not contain diamonds, because players pay for it with them");
        }
        foreach (var offer in offers)
        {
            // Gives null if no item has this id. The rules below have to cope with that.
            var item = items.Find(candidate => candidate.PackageId.Equals(offer.ReferenceId, StringComparison.OrdinalIgnoreCase));
            findings.Require(item is not null, $"shop, {offer.PackageId}", $"referenceId must be the id of an existing item, but is '{offer.ReferenceId}'");
            // A null item passes this pattern, so an unknown reference is reported once, by the
            // rule above.
            findings.Require(item is not IngameShopItemConfig { ApplyResetGoldBonus: true }, $"shop, {offer.PackageId}",
                "referenceId must not be an item with applyResetGoldBonus, because offers don't apply this bonus");
            // 0 means no discount and is allowed, while 100 would make the item free.
            findings.Require(offer.Discount is >= 0 and < 100, $"shop, {offer.PackageId}", $"discount must be at least 0 and below 100, but is {offer.Discount}");
        }

        // Collects only minions that items name by shard id in their main content, not in their
        // bonus. A set keeps the lookup for each minion short.
        var sold = items.SelectMany(item => item.Item.AvatarBoni).Select(minion => minion.ShardId).ToHashSet();
        // Goes by entry, not by minion, so a premium minion that isn't sold is reported for each
        // of its evolution steps.
        foreach (var minion in config.Avatars.Avatars.Where(minion => minion.Premium && !sold.Contains(minion.ShardId)))
            findings.Add(MinionsCheck.Entry(minion), "must be sold in the shop, because players can't win minions with premium");
        new DiamondArbitrage(config).Check(findings);
    }
}
