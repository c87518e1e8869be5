/*
 * Exercises payments, balances and bonuses from the request to the popup, shop or answer that
 * follows. A payment that can be met is answered at once; one that diamonds could complete stays
 * open in a conversion popup until the player converts, closes it or the currencies are disposed.
 * The tests change balances between these steps, because the decision has to rest on the state at
 * the click and the callback must run once. The rest covers debts in diamonds, the largest balance
 * and the sum of gold bonuses.
 */
namespace Brindlefog.Tests;

public class CurrenciesTests
{
    /// <summary>
    /// Columns are a label for the test output, the balance, the price and the outcome. The outcome
    /// joins the answer with the type of the top view and the shop's tab; "open" means that the
    /// popup, whose type is named VM, is still waiting.
    /// </summary>
    public static TheoryData<string, CurrencyData, CurrencyData, string> Payments => new()
    {
        { "enough", new() { Gold = 100 }, new() { Gold = 100 }, "paid, Map" },
        { "stones only", new() { EvolutionBlue = 1 }, new() { EvolutionBlue = 3 }, "refused, Shop resources" },
        { "diamonds themselves", new() { Diamonds = 5 }, new() { Diamonds = 20 }, "refused, Shop diamonds" },
        { "trophies cannot be bought", new() { Diamonds = 999 }, new() { Trophies = 1 }, "refused, Map" },
        { "gold for diamonds", new() { Gold = 300, Diamonds = 999 }, new() { Gold = 1001 }, "open, VM" },
        { "a debt that no popup can show", new() { Diamonds = -5 }, new(), "refused, Map" },
    };

    [Theory]
    [MemberData(nameof(Payments), DisableDiscoveryEnumeration = true)]
    public void A_payment_is_answered_exactly_once_and_opens_the_popup_or_shop_that_can_help(
        string _, CurrencyData balance, CurrencyData price, string expected)
    {
        var game = new TestGame();
        game.Currencies.Set(balance);
        var answers = new List<string>();

        game.Currencies.Remove(price, isPaid => answers.Add(isPaid ? "paid" : "refused"));
        var top = game.Views.GetTop()!;
        // With no answer yet the default "open" is used, and two answers would throw. Views other
        // than the shop have no tab, so the space left at the end is trimmed.
        var actual = $"{answers.SingleOrDefault("open")}, {top.GetType().Name} {(top as FakeViews.Shop)?.Tab}".TrimEnd();
        // Refuses a payment that is still open.
        game.Currencies.Dispose();

        Assert.Equal(expected, actual);
        // Counted after disposal: a payment still open has been refused by then, and one already
        // answered must not be answered again.
        Assert.Single(answers);
    }

    /// <summary>
    /// Of 1001 gold 701 are missing, which costs 5 diamonds: 1000 become 995 and the 300 gold are
    /// used up. A refusal leaves all balances as they were.
    /// </summary>
    [Theory]
    [InlineData(true, "paid", 0, 995)]
    [InlineData(false, "refused", 300, 1000)]
    public void Missing_gold_is_paid_with_diamonds_only_when_the_player_agrees(
        bool isAgreed, string expected, long gold, long diamonds)
    {
        var game = new TestGame();
        game.Currencies.Set(new() { Gold = 300, Diamonds = 1000, Souls = 60 });
        var answers = new List<string>();
        game.Currencies.Remove(new CurrencyData { Gold = 1001, Souls = 50 }, isPaid => answers.Add(isPaid ? "paid" : "refused"));
        var popup = Assert.IsType<CurrencyConversionPopupUI.VM>(game.Views.GetTop());
        // The space after the 5 matters, as 50 or 5.3 would otherwise pass.
        Assert.StartsWith("5 ", popup.ButtonText);
        Assert.False(popup.IsTooExpensive);

        // Two clicks, or clicks on both buttons, give one answer.
        for (var click = 0; click < 2; click++)
        {
            // An agreeing player calls Convert and Close in both rounds, so the first call has to
            // settle the payment and the other three must do nothing.
            if (isAgreed)
                popup.Convert();
            popup.Close();
        }
        // Disposal refuses open payments and must not add an answer to one that is settled.
        game.Currencies.Dispose();

        Assert.Equal([expected], answers);
        // The souls were sufficient, so 50 of 60 are taken together with the converted gold, and
        // none if the player refuses.
        Assert.Equal((gold, diamonds, isAgreed ? 10 : 60), (game.Currencies.Gold, game.Currencies.Diamonds, game.Currencies.Souls));
        Assert.IsType<FakeViews.Map>(game.Views.GetTop());
    }

    [Fact]
    public void A_conversion_that_costs_more_diamonds_than_the_player_has_is_shown_as_too_expensive()
    {
        var game = new TestGame();
        game.Currencies.Set(new() { Diamonds = 1000 });
        game.Currencies.Remove(Currency.Gold, 900_000_000);
        var popup = Assert.IsType<CurrencyConversionPopupUI.VM>(game.Views.GetTop());
        Assert.True(popup.IsTooExpensive);
        // The button still shows the price, 6.03 million diamonds against the 1000 owned, in
        // shortened form.
        Assert.StartsWith("6.03M ", popup.ButtonText);
    }

    [Fact]
    public async Task Confirming_a_conversion_without_enough_diamonds_opens_the_shop()
    {
        var game = new TestGame();
        game.Currencies.Set(new() { Diamonds = 100 });
        var purchase = game.Currencies.TryPurchase(new CurrencyData(Currency.Gold, 1000));
        // The task stays pending while the popup waits for the player.
        Assert.False(purchase.IsCompleted);
        // The popup was opened with enough diamonds. Taking them away now shows that Convert looks
        // at the current balance, not at the one from opening.
        game.Currencies.Diamonds = 0;
        ((CurrencyConversionPopupUI.VM)game.Views.GetTop()!).Convert();
        Assert.False(await purchase);
        Assert.Equal("diamonds", game.Shop.Tab);
    }

    [Fact]
    public void Confirming_a_conversion_costs_no_diamonds_if_nothing_is_missing_any_more()
    {
        var game = new TestGame();
        game.Currencies.Set(new() { Diamonds = 100 });
        var isPaid = false;
        game.Currencies.Remove(Currency.Ticket, 1, paid => isPaid = paid);
        // The missing ticket arrives while the popup is open, so conversion must work out the
        // shortfall anew. It finds none, takes 1 of 5 tickets and leaves the 100 diamonds alone.
        game.Currencies.Tickets = 5;
        ((CurrencyConversionPopupUI.VM)game.Views.GetTop()!).Convert();
        Assert.Equal((true, 4, 100), (isPaid, game.Currencies.Tickets, game.Currencies.Diamonds));
    }

    [Fact]
    public void Players_without_enough_diamonds_are_told_when_the_shop_opens()
    {
        var views = new FakeViews();
        // Features is built directly because TestGame supplies a shop of its own. In a new save
        // the shop is still locked, and the player gets the message for that building instead.
        using var features = new Features(ShippedConfiguration.Shared, new SaveData(), FeatureDependencies.Offline(views));
        features.Currencies.Remove(Currency.Diamond, 20);
        Assert.Equal(MapBuilding.Shop, Assert.IsType<MapLockedBuildingUI.VM>(views.GetTop()).Building);
    }

    [Fact]
    public void A_negative_diamond_balance_shows_a_dialog_until_it_is_paid_off()
    {
        var save = new SaveData();
        // The debt is in the save before the game starts, so the dialog has to come from loading
        // and not from a change of balance.
        save.Currency.Diamonds = -10;
        var game = new TestGame(save);
        Assert.IsType<NegativeDiamondsDialog.VM>(Assert.Single(game.Views.Shown));
        // Reaching exactly 0 is enough to close the dialog.
        game.Currencies.Add(Currency.Diamond, 10);
        Assert.Empty(game.Views.Shown);
    }

    [Fact]
    public void The_debt_dialog_is_hidden_while_the_player_is_in_the_shop()
    {
        using var loop = new MainLoop();
        var game = new TestGame(new() { Currency = { Diamonds = -10 } });
        var debt = Assert.IsType<NegativeDiamondsDialog.VM>(Assert.Single(game.Views.Shown));
        debt.VisitShop();
        // Pays 3 of the 10 owed. The balance changes but is still negative, and that must not
        // bring the dialog up over the shop.
        game.Currencies.Add(Currency.Diamond, 3);
        Assert.Equal((0, "diamonds", game.Shop), (game.Views.Shown.Count, game.Shop.Tab, game.Views.GetTop()));

        game.Views.NavigateBack(game.Shop);
        // The dialog returns once the loop has run after leaving the shop. It is the same object,
        // with its text updated from -10 to -7.
        loop.Advance(1);
        Assert.Same(debt, Assert.Single(game.Views.Shown));
        Assert.Contains("-7", debt.DiamondText);
    }

    [Fact]
    public void The_debt_and_conversion_popups_can_be_used_with_the_mouse()
    {
        using var stage = new TestStage { DrawsFrames = false };
        var views = stage.Show(new Views());
        var balances = new CurrencyData { Diamonds = -1, Gold = 10 };
        var shop = new FakeViews.Shop();
        // Currencies gets real views and a fake shop without a whole game around it, so the clicks
        // below reach the real popups.
        var currencies = new Currencies(ShippedConfiguration.Shared.Currency, () => shop, views, balances, _ => { });
        stage.Wait(1);
        // Single also proves that the dialog offers one active button and no other is in the way.
        stage.Click(views.FindDescendants<TextButton>(onlyActive: true).Single());
        Assert.Same(shop, views.GetTop());

        // The debt is cleared before leaving the shop, otherwise the dialog would come back and
        // cover the conversion.
        currencies.Diamonds = 100;
        views.NavigateBack(shop);
        stage.Wait(1);
        var isPaid = false;
        currencies.Remove(Currency.Gold, 100, paid => isPaid = paid);
        stage.Wait(1);
        stage.Click(views.FindDescendants<TextButton>(onlyActive: true).Single());
        // The 90 missing gold cost 1 diamond, so 99 of 100 remain and the 10 gold are spent.
        Assert.Equal((true, 0, 99), (isPaid, currencies.Gold, currencies.Diamonds));
    }

    [Fact]
    public void Gains_stop_at_the_largest_balance_and_never_reduce_it()
    {
        var game = new TestGame();
        // A price of long.MaxValue stands for something that cannot be bought. This works because
        // the largest balance is lower, so even a full purse falls short.
        var impossiblePrice = new CurrencyData(Currency.Soul, long.MaxValue);
        game.Currencies.Set(new() { Gold = long.MaxValue, Souls = 5 });
        game.Currencies.Add(new CurrencyData { Gold = long.MaxValue, Souls = long.MaxValue, Diamonds = 1 });

        Assert.Equal(
            (Currencies.MaxBalance, Currencies.MaxBalance, 1),
            (game.Currencies.Gold, game.Currencies.Souls, game.Currencies.Diamonds));
        Assert.False(game.Currencies.Has(impossiblePrice), "The price that stands for 'never' can be paid.");

        // A negative gain must not take anything away: the souls stay at the largest balance.
        game.Currencies.Add(new CurrencyData { Gold = 1, Souls = -1 });
        Assert.Equal(Currencies.MaxBalance, game.Currencies.Souls);
    }

    [Fact]
    public void Converting_an_extreme_price_to_diamonds_does_not_overflow()
    {
        var game = new TestGame();
        // The new game has no portals, so the whole price is converted. Both the diamonds needed
        // and the new total stop at long.MaxValue, and no portals are left in the total.
        var extra = game.Currencies.ConvertMissingCurrencyToDiamonds(new(Currency.Portal, long.MaxValue), out var total);
        Assert.Equal((long.MaxValue, long.MaxValue, 0), (extra, total.Diamonds, total.Portals));
    }

    [Fact]
    public void Gold_bonuses_from_the_save_resets_and_ads_are_added_up()
    {
        var clock = new ManualClock();
        var game = new TestGame(clock: clock) { GoldBoost = 50 };
        game.Ads.RewardBonus.Extend(withFreeAd: true);
        var boni = new CurrencyBoni(game.Save.CurrencyBoni, game.Ads, game);
        // The factor 2 is 1 plus 0.5 from the reset boost of 50 percent, with the rest from the ad
        // bonus. Souls have no bonus and stay at 1.
        Assert.Equal((2f, 1f), (boni.TotalBonus(Currency.Gold), boni.TotalBonus(Currency.Soul)));
        boni.GainBonus(new(Currency.Gold, 10, "event"), replace: false);
        boni.GainBonus(new(Currency.Gold, 5, "other"), replace: false);
        // Replaces the 10 gained from the same source, "event", while the 5 from "other" stays.
        boni.GainBonus(new(Currency.Gold, 20, "event"), replace: true);
        clock.Advance(TimeSpan.FromDays(1));
        game.Ads.Update(0);
        // A day later the ad bonus has run out. The list is read from a clone of the save, so the
        // gained 5 and 20 must have been stored there, and the 50 comes from the resets.
        var later = new CurrencyBoni(game.Save.Clone().CurrencyBoni, game.Ads, game);
        Assert.Equal([5f, 20f, 50f], later.GetCalculation(Currency.Gold).SpecificBoni.Select(bonus => bonus.Value));
    }
}
