/*
 * Operates the shop screen through simulated clicks and compares the views with the features
 * behind them. The constructor puts Views on the stage, and Start then builds the features and the
 * shop screen on top of them; tests that need another configuration call Restart, which replaces
 * both. Offers change only when a test moves the clock and calls Shop.Update, while stage.Wait
 * lets animations and layout proceed. Each game starts with 5000 diamonds, from which the tests
 * calculate the expected balances.
 */
namespace Brindlefog.Tests;

/// <summary>The shop, used only with the mouse.</summary>
public sealed class ShopScreenTests : IDisposable
{
    readonly TestStage stage = new() { DrawsFrames = false };
    readonly ManualClock clock = new();
    readonly Views views;
    Features features;
    ShopUI.VM screen;

    /// <summary>
    /// The views have to exist first, because Start navigates to the shop and waits on the stage.
    /// </summary>
    public ShopScreenTests()
    {
        views = stage.Show(new Views());
        (features, screen) = Start(ShippedConfiguration.Shared);
    }

    /// <summary>
    /// Searches again on each access, so it reflects what is active at that moment. While a popup
    /// is open, its button comes last, after those of the shop behind it.
    /// </summary>
    PriceButton[] Prices => [.. stage.Root.FindDescendants<PriceButton>(onlyActive: true)];

    public void Dispose()
    {
        screen.Dispose();
        features.Dispose();
        stage.Dispose();
    }

    [Fact]
    public void A_double_click_on_an_item_that_sells_out_does_not_buy_the_one_that_takes_its_place()
    {
        // With a limit of one, the first purchase sells an item out and makes its neighbour move
        // up.
        Restart(config =>
        {
            foreach (var box in config["shop"]!["artefacts"]!["ingameItems"]!.AsArray())
                box!["maxPurchases"] = 1;
        });
        screen.ShowArtefactTab(true);
        stage.Wait(1);
        var (first, position) = (screen.ItemViewModels[0], Prices[0].CanvasCenter);
        // Both clicks hit the same spot .05 seconds apart, the second reported as a double click.
        // Only one may buy: 20 diamonds are spent and not 40.
        for (var click = 1; click <= 2; click++)
        {
            stage.Press(position, clicks: click);
            stage.Release();
            stage.Wait(.05);
        }
        Assert.Equal((1, 5000 - 20), (first.Item.Purchases, features.Currencies.Diamonds));
        Assert.DoesNotContain(first, screen.ItemViewModels);

        // A sold item stays behind its shutter for a moment, then the others move up.
        Assert.True(Assert.Single(stage.Root.FindDescendants<ShopItemUI>(onlyActive: true), card => card.ViewModel == first).IsClosed);
        // Long enough for the shutter to go and the others to move up. Cards and view models must
        // then match again in number and order.
        stage.Wait(.3);
        Assert.Equal(screen.ItemViewModels, stage.Root.FindDescendants<ShopItemUI>(onlyActive: true).Select(card => card.ViewModel));
        Assert.DoesNotContain(stage.Root.FindDescendants<ShopItemUI>(onlyActive: true), card => card.IsClosed);
    }

    /// <summary>A narrow window shows only half of the shelf.</summary>
    /// <param name="isOther">Opens the tab in which the daily special takes two slots.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shop_items_are_placed_from_left_to_right_in_their_order(bool isOther)
    {
        Assert.True(isOther ? screen.ShowOtherTab(true) : screen.ShowResourceTab(true));
        stage.Wait(1);
        float[] positions = [.. stage.Root.FindDescendants<ShopItemUI>(onlyActive: true).Select(item => item.CanvasCenter.X)];
        // Cards in one column share their X position. With 10 cards, 4 to 6 columns are accepted:
        // two rows would make 5, and the extra one leaves room for a card that takes two slots.
        Assert.InRange(positions.Distinct().Count(), 4, positions.Length / 2 + 1);
        // Sorting must change nothing, so X may stay equal from one card to the next but never
        // decrease.
        Assert.Equal(positions.Order(), positions);
    }

    [Fact]
    public void Exactly_one_special_offer_is_featured_even_after_the_offers_have_changed()
    {
        // Twelve checks, four hours apart, cover two days of changing offers.
        for (var hours = 0; hours < 48; hours += 4)
        {
            Assert.Equal(features.Shop.CurrentSpecial, Assert.Single(screen.SpecialItemsViewModels, offer => offer.IsFeatured).Offer);
            clock.Advance(TimeSpan.FromHours(4));
            features.Shop.Update();
        }
    }

    [Fact]
    public void The_offer_popup_sells_the_displayed_item_at_the_displayed_price()
    {
        var popup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
        views.NavigateTo(popup);
        for (var day = 0; day < 5; day++)
        {
            stage.Wait(1);
            // Read anew in each round, as both the offer and the balance have changed since the
            // last one.
            var (offer, diamonds) = (features.Shop.CurrentSpecial!, features.Currencies.Diamonds);
            Assert.Contains(stage.Root.FindDescendants<DynamicFont>(onlyActive: true), text => text.Text == offer.Name);
            Assert.Contains(stage.Root.FindDescendants<DynamicFont>(onlyActive: true), text => text.Text == ((IShopItem)offer).PriceText);
            stage.Click(Prices.Last());
            Assert.Equal(diamonds - offer.Price, features.Currencies.Diamonds);
            // Each round moves on by 13 hours rather than a whole day, so the popup, which stays
            // open, has to follow the offers at different times of day.
            clock.Advance(TimeSpan.FromHours(13));
            features.Shop.Update();
        }
        popup.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_click_on_an_offer_that_ends_does_not_buy_the_next_one(bool isPopup)
    {
        var popup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
        // Otherwise the popup is never shown, and the click goes to the offer in the shop itself.
        if (isPopup)
            views.NavigateTo(popup);
        stage.Wait(1);
        var (price, offers) = (Prices.Last(), features.Shop.CurrentSpecialShopItems);
        // The button is held down while the offers change, so press and release belong to
        // different offers.
        stage.Press(price.CanvasCenter);
        clock.Advance(TimeSpan.FromHours(48));
        features.Shop.Update();
        // Makes sure that none of the old offers is left. Otherwise an unchanged button could pass
        // the test.
        Assert.Empty(offers.Intersect(features.Shop.CurrentSpecialShopItems));
        stage.Release();
        // A complete click right after the change must not buy either, as the player can hardly
        // have seen the new offer.
        stage.Click(price.CanvasCenter);
        Assert.Equal(5000, features.Currencies.Diamonds);
        // The protection is temporary: after a second the same button sells again.
        stage.Wait(1);
        stage.Click(price);
        Assert.InRange(features.Currencies.Diamonds, 0, 4999);
        popup.Dispose();
    }

    [Fact]
    public void The_offer_popup_looks_the_same_after_it_was_closed_and_reopened_quickly()
    {
        // Waits for one particular offer, so that different contents can't cause different
        // layouts. The fixed random seed in Start makes the number of refreshes repeatable.
        while (features.Shop.CurrentSpecial?.ReferenceId != "basket")
            features.Shop.RefreshSpecialOffers();
        var layouts = new HashSet<(float ShopDudeX, float TileScale)>();
        // The two short rounds close the popup while it is still opening. Only the full seconds
        // before and after them are measured.
        foreach (var seconds in (double[])[1, .1, .1, 1])
        {
            var popup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
            views.NavigateTo(popup);
            stage.Wait(seconds);
            var shown = stage.Root.FindDescendants<ShopSpecialPopupUI>().Single();
            if (seconds == 1)
                layouts.Add((shown.FindDescendants<ShopDude>().Single().Position.X, shown.FindDescendants<Plate>().Last().Parent!.LayoutScale));
            popup.Close();
        }
        // A set keeps equal layouts once, so a single entry means that the first and the last
        // opening match exactly.
        Assert.Single(layouts);
    }

    [Fact]
    public void An_offer_of_minions_of_any_rarity_has_all_its_icons()
    {
        // Replaces the rarity in every avatar package with the value for all rarities, then offers
        // two of these packages as specials.
        Restart(config =>
        {
            foreach (var package in config["shop"]!["avatars"]!["ingameItems"]!.AsArray())
                foreach (var shards in package!["item"]!["avatars"]!.AsArray())
                    shards!["rarity"] = (int)Rarity.All;
            config["shop"]!["specials"] = System.Text.Json.Nodes.JsonNode.Parse("""
                { "ingameItems": [ { "packageId": "a", "referenceId": "minions-rare-1" }, { "packageId": "b", "referenceId": "minions-epic-1" } ] }
                """);
        });
        var popup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
        views.NavigateTo(popup);
        stage.Wait(1);
        var icons = stage.Root.FindDescendants<ShopSpecialPopupUI>().Single().FindDescendants<Icon>(onlyActive: true).ToList();
        Assert.Contains(icons, icon => icon.IconName == "shard");
        // A picture that can't be found is marked as missing instead of failing, so it has to be
        // looked for.
        Assert.DoesNotContain(icons, icon => icon.Picture is { IsMissing: true });
        popup.Dispose();
    }

    /// <param name="isCovered">Whether another popup is in front, such as the rewards of the purchase.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_offer_popup_closes_after_the_last_offer_was_sold_even_if_another_popup_covered_it(bool isCovered)
    {
        Restart(config => config["shop"]!["specials"] = System.Text.Json.Nodes.JsonNode.Parse("""
            { "moneyItems": [ { "id": "a", "referenceId": "basket", "discount": 50 }, { "id": "b", "referenceId": "quiet-2", "discount": 50 } ] }
            """));
        var popup = ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
        views.NavigateTo(popup);
        stage.Wait(1);
        stage.Click(Prices.Last());
        // The purchase alone leaves the popup open; it closes with the update that follows.
        Assert.True(views.IsTop(popup));
        var cover = new PopupUI.VM("", "", []);
        if (isCovered)
            views.NavigateTo(cover);
        features.Shop.Update();
        if (isCovered)
        {
            // The covering popup must stay on top during the wait. The offer popup may go only
            // once it is in front again, which takes one more step of the stage.
            stage.Wait(1);
            Assert.True(views.IsTop(cover));
            views.NavigateBack(cover);
            stage.Step();
        }
        Assert.True(views.IsTop(screen));
        popup.Dispose();
    }

    /// <summary>With and without trophies.</summary>
    [Theory]
    [InlineData(9000)]
    [InlineData(0)]
    public void The_offer_after_a_defeat_closes_when_it_is_bought_and_stays_open_if_it_is_unaffordable(int trophies)
    {
        // The offer can differ from one round to the next, so several rounds are played.
        foreach (var _ in Enumerable.Range(0, 12))
        {
            // Set again in each round, so that earlier purchases don't use up the trophies.
            features.Currencies.Trophies = trophies;
            var popup = ShopLoserPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views)!;
            views.NavigateTo(popup);
            stage.Wait(.6);
            var (offer, lacksTrophies) = (popup.Offer.Offer, popup.Offer.LacksTrophies);
            // Remembers the balance in the currency of this offer, which need not be diamonds.
            var previous = (Balance: features.Currencies[offer.Currency], offer.Purchases);
            stage.Click(Prices.Last());
            // An unaffordable offer leaves balance and purchases unchanged. Otherwise the price is
            // deducted and one purchase is added.
            var expected = lacksTrophies ? previous : (previous.Balance - offer.Price, previous.Purchases + 1);
            Assert.Equal(expected, (features.Currencies[offer.Currency], offer.Purchases));
            Assert.Equal(lacksTrophies, views.IsOnStack(popup));
            // A bought offer has already left the stack by itself, so only the other one needs
            // closing.
            if (lacksTrophies)
                popup.Close();
            popup.Dispose();
        }
    }

    [Fact]
    public void Without_special_offers_the_shop_opens_on_another_tab_and_shows_no_offer_popup()
    {
        Restart(config => config["shop"]!["specials"]!.AsObject().Clear());
        Assert.Equal(ShopUI.Tab.Premium, screen.SelectedTab);
        Assert.DoesNotContain(ShopUI.Tab.Special, screen.Tabs);
        Assert.NotEmpty(screen.ItemViewModels);
        // Create returns null when there is nothing to offer, so callers have to check before they
        // navigate.
        Assert.Null(ShopSpecialPopupUI.VM.Create(features.Shop, features.Avatars, features.Currencies, views));
    }

    [Fact]
    public void The_alert_for_new_offers_disappears_when_the_player_leaves_their_tab()
    {
        Assert.True(screen.ShowSpecialTabAlert);
        screen.ShowAvatarTab(true);
        Assert.False(screen.ShowSpecialTabAlert);
        // The methods that open a tab return whether they changed anything, so a second call for
        // the open tab gives false.
        Assert.False(screen.ShowAvatarTab(true));
    }

    [Fact]
    public void The_daily_special_is_no_longer_offered_once_its_purchase_limit_is_reached()
    {
        Restart(config => config["shop"]!["dailySpecial"]!["maxPurchases"] = 1);
        screen.ShowOtherTab(true);
        foreach (var isOffered in (bool[])[true, false])
        {
            // A whole period passes before each check. The limit of one counts across periods: the
            // purchase in the first round also blocks the special of the second.
            clock.Advance(DailySpecialShopItem.Period);
            features.Shop.Update();
            Assert.Equal((isOffered, isOffered), (screen.ShowOtherTabAlert, Assert.Single(screen.DailySpecialItemsViewModels).IsPurchasable));
            features.Shop.CurrentDailySpecial!.Purchase();
        }
    }

    /// <summary>In a narrow window this shelf has to scroll.</summary>
    [Fact]
    public void The_shop_scrolls_to_the_requested_item_whichever_tab_was_open()
    {
        stage.Window.Resize(1024, 768);
        // Takes the shop off the stack, so that the tab and the item are chosen before it is shown
        // again.
        views.CloseTop();
        // The pass comes before and after the traps, so the shelf has to move from one item to
        // another and back.
        foreach (var packageId in (string[])["com.tolvan.brindlefog.portalpass", "traps-0", "com.tolvan.brindlefog.portalpass"])
        {
            screen.ShowOtherTab(true, packageId);
            views.NavigateTo(screen);
            stage.Wait(1);
            var card = Assert.Single(stage.Root.FindDescendants<ShopItemUI>(onlyActive: true), card => card.ViewModel.PackageId == packageId);
            var shelf = card.FindAncestor<ScrollArea>()!;
            // The left edge of the card must lie between the left edge of the shelf and its right
            // edge less the width of the card, so the whole card is visible.
            Assert.InRange(card.LocalToCanvas(card.Bounds.Min).X, shelf.LocalToCanvas(shelf.Bounds.Min).X, shelf.LocalToCanvas(shelf.Bounds.Max).X - card.Size.X);
        }
    }

    [Fact]
    public void An_empty_promo_code_is_refused_like_any_wrong_one()
    {
        screen.ShowPromoCodes();
        var codes = Assert.IsType<PromoCodesUI.VM>(views.GetTop());
        codes.ConfirmCode();
        Assert.True(codes.IsRefused);
    }

    [Fact]
    public void The_tutorial_buys_one_free_minion_pack_and_one_artefact_pack()
    {
        screen.PurchaseFakeAvatarPack();
        // The second call must have no effect: the free pack is given once, leaving one shard
        // reward. The 20 diamonds spent are for the artefact pack.
        screen.PurchaseFakeAvatarPack();
        screen.PurchaseArtefactPack();
        Assert.Equal((1, 1, 5000 - 20), (features.Save.Rewards.ShardRewards.Count, features.Save.Rewards.ArtefactRewards.Count, features.Currencies.Diamonds));
    }

    /// <summary>
    /// Disposes the screen before the features it uses, then builds both from the changed
    /// configuration. References taken before this call belong to the old game.
    /// </summary>
    void Restart(Action<System.Text.Json.Nodes.JsonObject> change)
    {
        screen.Dispose();
        features.Dispose();
        (features, screen) = Start(ShippedConfiguration.Load(change));
    }

    (Features, ShopUI.VM) Start(ConfigData config)
    {
        // The clock is read through a lambda, so later changes by a test take effect. The fixed
        // seed makes the choice of offers the same in each run.
        var dependencies = FeatureDependencies.Offline(views) with { Now = () => clock.Now, Random = new(3) };
        var features = new Features(config, new SaveData { Currency = { Diamonds = 5000 } }, dependencies);
        var shop = new ShopUI.VM(features.Shop, features.Reset, features.Avatars, features.Currencies, features.PromoCodes, views);
        views.NavigateTo(shop);
        // Gives the screen time to appear before a test clicks on it.
        stage.Wait(.5);
        return (features, shop);
    }
}
