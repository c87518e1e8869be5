/*
 * Runs the shop's items and its timed offers in a game whose clock stands still until a test moves
 * it. The tests share one clock and one game field; a test that needs another configuration or a
 * restart assigns the field, and the Shop property then reads the new game. Advance moves the
 * clock and updates the shop, and GetOfferIds takes a snapshot of the special offers that can be
 * compared before and after. Items fetched before a restart belong to the old game, so tests fetch
 * them again afterwards.
 */
namespace Brindlefog.Tests;

public class ShopTests
{
    readonly ManualClock clock = new();
    TestGame game;

    /// <summary>
    /// xUnit creates the class anew for each test, so no purchase or clock change carries over into
    /// another test.
    /// </summary>
    public ShopTests() => game = new(clock: clock);

    Shop Shop => game.Features.Shop;

    /// <summary>
    /// Builds the list anew from the current game on every read. The daily special isn't part of
    /// it. Package ids have to be unique across these lists, because the purchase test finds items
    /// with Single.
    /// </summary>
    IEnumerable<IShopItem> AllItems =>
    [
        .. Shop.PremiumShopItems, .. Shop.PremiumPaymentItems, .. Shop.ResourceShopItems, .. Shop.ResourcePaymentItems,
        .. Shop.CurrentArtefactShopItems, .. Shop.CurrentArtefactPaymentItems, .. Shop.CurrentAvatarShopItems, .. Shop.CurrentAvatarPaymentItems,
        .. Shop.CurrentOtherShopItems, .. Shop.CurrentOtherPaymentItems, .. Shop.CurrentSpecialShopItems, .. Shop.AllLoserShopItems,
    ];

    [Fact]
    public void Every_shop_item_costs_its_displayed_price_and_is_sold_only_to_players_who_can_pay()
    {
        // Only the ids are kept, because each pass of the loop creates a new game and has to buy
        // that game's own item.
        var ids = AllItems.Select(item => item.PackageId).ToList();
        // Without this, the loop would also pass if most of the lists were empty.
        Assert.True(ids.Count > 35);
        foreach (var id in ids)
        {
            // A fresh game starts with zero purchases and no waiting rewards, so each item is
            // judged alone.
            game = new(clock: clock);
            // Offers are drawn at random, but every game draws the same.
            var item = AllItems.Single(item => item.PackageId == id);
            Assert.StartsWith(Stringonicer.MakeFancyNumberString(item.Price), item.PriceText);
            // Nothing at all, and one less than needed: for a price of 50 these are 0 and 49. Both
            // must leave the balance, the purchase count and the rewards untouched.
            foreach (var balance in new[] { 0, item.Price - 1 })
            {
                game.Currencies.Set(new(item.Currency, balance));
                item.Purchase();
                Assert.Equal((0, balance), (item.Purchases, game.Currencies[item.Currency]));
                Assert.False(game.Rewards.AnyNextRewards);
            }

            // The surplus of 7 must be left over, which shows that exactly the price was taken and
            // the balance wasn't just emptied.
            game.Currencies.Set(new(item.Currency, item.Price + 7));
            item.Purchase();
            Assert.Equal((1, 7), (item.Purchases, game.Currencies[item.Currency]));
            Assert.NotEmpty(RewardsTests.TakeAll(game));
        }
    }

    [Fact]
    public void An_item_that_can_be_bought_once_stays_sold_out_in_special_offers_and_after_a_restart()
    {
        game.Currencies.Diamonds = 9999;
        // Offers change with time, so the clock moves on until the basket is drawn. The loop ends
        // only then, so the basket has to stay among the possible special offers.
        while (Shop.CurrentSpecialShopItems.All(offer => offer.ReferenceId != "basket"))
            Advance(hours: 4);
        var offer = Shop.CurrentSpecialShopItems.Single(offer => offer.ReferenceId == "basket");
        offer.Purchase();
        // The second purchase must have no effect: 9999 - 50 = 9949, not 9899.
        offer.Purchase();
        Assert.Equal(9949, game.Currencies.Diamonds);

        // The update has to fill the slot of the sold-out basket with another offer, so there are
        // three again.
        Shop.Update();
        Assert.Equal(3, Shop.CurrentSpecialShopItems.Count);
        game = game.Restart();
        for (var day = 0; day < 30; day++)
        {
            Assert.DoesNotContain(Shop.CurrentSpecialShopItems, offer => offer.ReferenceId == "basket");
            Advance(hours: 24);
        }
        // Looks the item up directly instead of through an offer. The limit must hold on this way
        // too, so the balance stays at 9949 in the restarted game.
        Shop.FindItem("BASKET")!.Purchase();
        Assert.Equal(9949, game.Currencies.Diamonds);
    }

    [Fact]
    public void A_sold_out_item_disappears_from_its_shop_tab()
    {
        // Limits the first artefact item to a single purchase before the game reads the
        // configuration.
        game = new(config: ShippedConfiguration.Load(config => config["shop"]!["artefacts"]!["ingameItems"]![0]!["maxPurchases"] = 1), clock: clock);
        game.Currencies.Diamonds = 9999;
        var box = Shop.CurrentArtefactShopItems[0];
        box.Purchase();
        Assert.DoesNotContain(box, Shop.CurrentArtefactShopItems);
        // The item has left the tab, but the test still holds it, like a screen that wasn't
        // refreshed. Only one price may be missing in the end.
        box.Purchase();
        Assert.Equal(9999 - box.Price, game.Currencies.Diamonds);
    }

    [Fact]
    public void Two_open_currency_conversions_cannot_buy_the_last_item_twice()
    {
        game = new(config: ShippedConfiguration.Load(config =>
        {
            // One purchase at most, for 1000 of a currency that the player doesn't have, so that
            // buying has to go through a conversion.
            var box = config["shop"]!["artefacts"]!["ingameItems"]![0]!;
            (box["maxPurchases"], box["currency"], box["price"]) = (1, 0, 1000);
        }), clock: clock);
        game.Currencies.Set(new() { Diamonds = 500 });
        var last = Shop.CurrentArtefactShopItems[0];
        last.Purchase();
        // Each purchase that can't be paid puts a conversion popup on top. The first one must be
        // fetched now, before the second covers it.
        var first = (CurrencyConversionPopupUI.VM)game.Views.GetTop()!;
        last.Purchase();
        var second = (CurrencyConversionPopupUI.VM)game.Views.GetTop()!;
        // The newer popup gets the item. The older one then finds it sold out, so the count stays
        // at 1, and 1000 gold, the price of one box, is left over. Of the 500 diamonds 14 are
        // gone.
        second.Convert();
        first.Convert();
        // A purchase that comes too late is refunded.
        Assert.Equal((1, 486, 1000), (last.Purchases, game.Currencies.Diamonds, game.Currencies.Gold));
    }

    [Fact]
    public void The_daily_special_can_be_taken_for_free_once_a_day()
    {
        var dailySpecial = Shop.CurrentDailySpecial!;
        // Nothing is bought yet, because the offer's first period is still running: it can be
        // taken only once IsExpired is true.
        dailySpecial.Purchase();
        Assert.Equal((0, false), (dailySpecial.Purchases, dailySpecial.IsExpired));
        Advance(hours: 27);
        Assert.True(dailySpecial.IsExpired);
        dailySpecial.Purchase();
        dailySpecial.Purchase();
        // Only the first of the two purchases counts. It starts a full day at hour 27, instead of
        // leaving the 21 hours up to hour 48.
        Assert.Equal((1, TimeSpan.FromDays(1)), (dailySpecial.Purchases, dailySpecial.RemainingOfferDuration));
        Assert.Single(RewardsTests.TakeAll(game));
        game = game.Restart();
        Assert.Equal((1, TimeSpan.FromDays(1)), (Shop.CurrentDailySpecial!.Purchases, Shop.CurrentDailySpecial.RemainingOfferDuration));
    }

    /// <summary>Hour by hour, with a restart in the middle.</summary>
    [Fact]
    public void Each_special_offer_runs_for_its_configured_time_and_is_then_replaced()
    {
        // One duration in seconds for each slot; an offer's DurationIndex is the index in this
        // list.
        var durations = game.Config.Shop.SpecialDurations;
        var seenIds = new HashSet<string>();
        for (var hour = 0; hour < 7 * 24; hour++)
        {
            var previousIds = GetOfferIds();
            // No two slots may show the same offer at the same time.
            Assert.Equal(durations.Count, previousIds.Values.Distinct().Count());
            Assert.Equal(previousIds[1], Shop.CurrentSpecial!.PackageId);
            seenIds.UnionWith(previousIds.Values);
            // The restart comes between two snapshots at the same clock time, so the comparison
            // below shows that offers are restored and not drawn again.
            if (hour == 82)
                game = game.Restart();
            Assert.Equal(previousIds, GetOfferIds());

            Advance(hours: 1);
            foreach (var (slot, id) in GetOfferIds())
            {
                var remaining = Shop.CurrentSpecialShopItems.Single(offer => offer.PackageId == id).RemainingOfferDuration.TotalSeconds;
                // An offer has its full time left exactly when the hours passed are a multiple of
                // its slot's duration. With 14400 seconds, or 4 hours, that is so after hour 4
                // (hour is 3, 4 % 4 = 0) but not after hour 5 (5 % 4 = 1). This needs durations of
                // whole hours.
                Assert.Equal((hour + 1) % (durations[slot] / 3600) == 0, remaining == durations[slot]);
            }
        }
        Assert.True(seenIds.Count > 10);
        // One saved entry for each slot and each loser offer: replaced offers must not pile up in
        // the save.
        Assert.Equal(durations.Count + game.Config.Shop.LoserOffers.All.Count(), game.Save.Shop.Specials.Count);
    }

    [Fact]
    public void Special_offers_that_are_configured_as_forced_are_always_shown()
    {
        game = new(config: ShippedConfiguration.Load(config => config["shop"]!["specials"]!["moneyItems"]![3]!["forcedShow"] = true), clock: clock);
        // The clock moves in the loop's own step, so the first check is made before any time has
        // passed.
        for (var hour = 0; hour < 48; hour++, Advance(hours: 1))
            Assert.Contains(Shop.CurrentSpecialShopItems, offer => offer.ReferenceId == "bob");
    }

    [Fact]
    public void Refreshed_special_offers_run_for_their_full_time_and_count_as_new()
    {
        Advance(hours: 3);
        // The offers are marked as viewed first, so that only the refresh can make them count as
        // new again.
        Shop.MarkAllSpecialOffersAsViewed();
        Shop.RefreshSpecialOffers();
        // The durations are sorted because the shop has to list its offers by the time left,
        // shortest first.
        Assert.Equal(game.Config.Shop.SpecialDurations.Order(), Shop.CurrentSpecialShopItems.Select(offer => offer.RemainingOfferDuration.TotalSeconds));
        Assert.True(Shop.HasNewSpecialOffers);
    }

    [Fact]
    public void Special_offers_count_as_new_until_the_player_has_viewed_them()
    {
        Assert.True(Shop.HasNewSpecialOffers);
        Shop.MarkAllSpecialOffersAsViewed();
        game = game.Restart();
        Assert.False(Shop.HasNewSpecialOffers);
        // Five hours must be enough for at least one slot to get a new, unseen offer.
        Advance(hours: 5);
        Assert.True(Shop.HasNewSpecialOffers);
    }

    [Fact]
    public void Shop_offers_run_for_their_normal_time_after_a_clock_that_was_a_year_ahead_is_corrected()
    {
        clock.Advance(TimeSpan.FromDays(365));
        // Moves no time, but lets the shop draw its offers at the date a year ahead.
        Advance(hours: 0);
        Shop.CurrentDailySpecial!.Purchase();
        // The new game gets a clock of its own that starts at the normal time, so the start times
        // in the save now lie a year in the future. Taken as they are, they would make the offers
        // run for about a year longer.
        game = new(game.Save.Clone(), clock: new());
        Assert.Equal(game.Config.Shop.SpecialDurations.Order(), Shop.CurrentSpecialShopItems.Select(offer => offer.RemainingOfferDuration.TotalSeconds));
        Assert.Equal(DailySpecialShopItem.Period, Shop.CurrentDailySpecial!.RemainingOfferDuration);
    }

    [Fact]
    public void A_minion_pack_has_a_single_content_entry_and_can_be_rerolled()
    {
        game.Currencies.Diamonds = 9999;
        foreach (var pack in Shop.CurrentAvatarShopItems)
        {
            Assert.Single(PackageContent.Of(pack.Item));
            pack.Purchase();
            // Makes the bought pack the next reward, which NextShardRewardGeneration needs. Taking
            // all rewards afterwards keeps this pack out of the way of the next one.
            game.Rewards.Update();
            Assert.Equal(ShardRewardGenerationData.DefaultRerolls, game.Rewards.NextShardRewardGeneration!.Rerolls);
            RewardsTests.TakeAll(game);
        }
    }

    [Fact]
    public void Special_offers_for_removed_items_are_replaced()
    {
        var previousIds = GetOfferIds();
        // Removes the items behind all offers that are shown now, and one more, whose loser offer
        // has to disappear with it.
        var removedIds = Shop.CurrentSpecialShopItems.Select(offer => offer.ReferenceId).Append("comfort-portals").ToList();
        game = game.Restart(ShippedConfiguration.Load(config =>
        {
            foreach (var tab in new[] { "resources", "avatars", "artefacts", "others" })
            {
                config["shop"]![tab]!["ingameItems"]!.AsArray().RemoveAll(item => removedIds.Contains((string)item!["id"]!));
                // Unlike the ingameItems, the moneyItems may be missing in a tab.
                config["shop"]![tab]!["moneyItems"]?.AsArray().RemoveAll(item => removedIds.Contains((string)item!["id"]!));
            }
        }));
        Assert.Equal(3, Shop.CurrentSpecialShopItems.Count);
        Assert.Empty(previousIds.Values.Intersect(GetOfferIds().Values));
        Assert.Equal(2, Shop.AllLoserShopItems.Count());
        // Three slots and the two remaining loser offers: the entry of the removed one must leave
        // the save as well.
        Assert.Equal(5, game.Save.Shop.Specials.Count);
        Assert.Null(Shop.FindFromAllShopItem("loser-portals"));
    }

    [Fact]
    public void Ad_free_time_is_not_sold_to_players_without_ads_and_traps_are_not_sold_in_the_tutorial()
    {
        // Shows that the item is on sale at first, so its absence later means something.
        Assert.Contains(Shop.CurrentOtherPaymentItems, item => item.PackageId == "quiet-0");
        game.Ads.ExtendAdsFreeExpirationDate(-1);
        Advance(hours: 0);
        Assert.DoesNotContain(AllItems, item => item.Item.AdFreeBoni.Count > 0);
        // No update follows, so the lists have to respect the tutorial at once.
        Shop.IsInTutorial = true;
        Assert.DoesNotContain(AllItems, item => item.Item.TrapBoni.Count > 0);
    }

    /// <summary>Keyed by the slot of the offer.</summary>
    Dictionary<int, string> GetOfferIds() => Shop.CurrentSpecialShopItems.ToDictionary(offer => offer.DurationIndex, offer => offer.PackageId);

    /// <summary>
    /// The clock moves before the update, which would otherwise still see the old time. However
    /// long the span, the shop is updated once, at its end; with 0 hours it is only updated.
    /// </summary>
    void Advance(double hours)
    {
        clock.Advance(TimeSpan.FromHours(hours));
        Shop.Update();
    }
}
