/*
 * Tests coupons, which a server checks, and promo codes, which are part of the configuration. The
 * coupon tests run a real server. In the first one a scripted server stands between it and the
 * game and can lose responses, so a repeated request can be compared with a first one. Rewards are
 * collected with RewardsTests.TakeAll, so a payment that came twice would show up as an additional
 * entry.
 */
namespace Brindlefog.Tests;

public class CouponsTests
{
    /// <summary>Uses the real server, some of whose responses are lost.</summary>
    [Fact]
    public async Task A_coupon_is_paid_exactly_once_even_if_the_response_of_the_server_was_lost()
    {
        await using var server = await RunningServer.Start(Path.Combine(AppContext.BaseDirectory, "content"));
        // Builds one JSON entry with the amount 1 for each value of the enumeration, so a new
        // currency is covered without changing the test.
        var allCurrencies = string.Join(", ", Enum<Currency>.Values.Select(currency => $"\"{currency}\": 1"));
        File.WriteAllText(
            Path.Combine(server.DataFolder, "coupons.json"),
            $$"""
            {
                "GOOD-CODE-0001": { "gold": 500, "HardCurrency": 25, "quiet-0": 1, "gold-0": 2 },
                "LOST-CODE-0002": { "soul": 10 },
                "RICH-CODE-0003": { {{allCurrencies}} }
            }
            """);
        // The lambda below captures the variable and not its value, so setting it later affects
        // the requests that follow.
        var isResponseLost = false;
        await using var scriptedServer = await ScriptedServer.Start((_, http) => ScriptedServer.Forward(http, server.Address, isResponseLost));
        var backend = RunningServer.Connect(scriptedServer.Address);
        var identifiers = new TolvanConfigManager(TolvanConfig.At(scriptedServer.Address), (await backend.GetTolvanConfig()).TolvanConfig!);
        var game = StartGame(new());
        // The gold boost of resets applies to shop items, not to coins.
        game.GoldBoost = 50;

        // Written in lower case, while the file has capitals: the case of a coupon code does not
        // matter.
        Assert.Equal("success", await Redeem("good-code-0001"));
        // The 500 gold stay 500 despite the boost. The amount 2 for gold-0 appears as two separate
        // rewards of 6000 gold.
        Assert.Equal(["500G 0D", "0G 25D", "6000G 0D", "6000G 0D", "RewardAdFreeTimeConfig"], RewardsTests.TakeAll(game));
        Assert.Equal("warning: used", await Redeem("GOOD-CODE-0001"));
        Assert.Equal("error: unknown", await Redeem("FREE-GOLD-NOW1"));

        // This server accepts only known currencies. From one that doesn't check, the game takes those it knows.
        Assert.Equal("success", await Redeem("RICH-CODE-0003"));
        RewardsTests.TakeAll(game);
        // Of these four entries only the gold leaves a reward. The unknown name and the zero
        // amount are passed over without an exception.
        game.Features.Coupons.RedeemCouponPackage(new Dictionary<string, double> { ["nonsense"] = 3, ["Diamond"] = 0, ["experience"] = 7, ["gold"] = 500 });
        Assert.Equal(["500G 0D"], RewardsTests.TakeAll(game));

        isResponseLost = true;
        Assert.Equal("no answer", await Redeem("LOST-CODE-0002"));
        // Without an answer the game must not pay, since it can't know whether the coupon was
        // accepted.
        Assert.Empty(RewardsTests.TakeAll(game));

        // Also after the game was closed in between.
        isResponseLost = false;
        // Read before the restart, so that the final balance shows whether the 10 souls came
        // exactly once.
        var souls = game.Currencies.Souls;
        game = StartGame(game.Save.Clone());
        // The server has seen this code before, but its answer never arrived. The repeated request
        // succeeds, and only the one after it is refused as used.
        Assert.Equal("success", await Redeem("lost-code-0002"));
        Assert.Equal("warning: used", await Redeem("lost-code-0002"));
        Assert.Single(RewardsTests.TakeAll(game));
        Assert.Equal(souls + 10, game.Currencies.Souls);

        // Hands over the same backend and identifiers each time, so a restart changes nothing but
        // the save.
        TestGame StartGame(SaveData save) => new(save, backend: backend, identifiers: identifiers);

        // Reads the captured game variable when called and so uses the restarted game after the
        // assignment above. A missing or failed answer becomes "no answer"; a rejected coupon
        // gives its state and reason, such as "warning: used".
        async Task<string> Redeem(string code)
        {
            var coupon = await game.Features.Coupons.Module.CheckCoupon(code);
            if (coupon is not { IsSuccess: true })
                return "no answer";
            return coupon.IsValid ? coupon.State : $"{coupon.State}: {coupon.Reason}";
        }
    }

    [Fact]
    public async Task After_a_rejected_coupon_the_button_opens_the_support_page_until_the_code_is_changed()
    {
        await using var server = await RunningServer.Start();
        var backend = RunningServer.Connect(server.Address);
        var identifiers = new TolvanConfigManager(
            TolvanConfig.At(server.Address) with { Support = "https://help.test" }, (await backend.GetTolvanConfig()).TolvanConfig!);
        var game = new TestGame(backend: backend, identifiers: identifiers);
        var pages = new List<string>();
        // Support pages are added to the list instead of being opened, so their number shows what
        // a click did.
        var window = new CouponWindow.VM(game.Features.Coupons.Module, new(identifiers, () => "me", pages.Add), game.Views);
        await Refuse("GOOD-CODE-0002");
        // The text is unchanged since the refusal, so this click opens the support page and does
        // not send the code again.
        window.ConfirmCode();
        Assert.Single(pages);
        // Entering another code gives the button its first purpose back: the code is checked, and
        // the number of pages stays at one.
        await Refuse(" GOOD-CODE-0003 ");
        Assert.Single(pages);
        window.Dispose();

        async Task Refuse(string code)
        {
            // Lets the test continue outside the event handler. Otherwise the code after the await
            // could run inside TrySetResult, while the window is still raising its event.
            var refused = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            // Subscribed before the code is confirmed, so that a quick refusal can't be missed.
            window.PropertyChanged += OnPropertyChanged;
            window.InputText = code;
            Assert.Equal((true, Localizer.L(LC.PROMOCODES_REDEEM)), (window.CanConfirm, window.ButtonText));
            window.ConfirmCode();
            await refused.Task;
            window.PropertyChanged -= OnPropertyChanged;
            Assert.Equal(Localizer.L(LC.COUPONS_SUPPORT_YES), window.ButtonText);

            void OnPropertyChanged(object sender, PropertyChange change)
            {
                if (change.PropertyName == nameof(window.Refusals))
                    refused.TrySetResult();
            }
        }
    }

    [Theory]
    [InlineData("spring", PromoCodeResult.Valid, 5)]
    [InlineData(" SPRING ", PromoCodeResult.Valid, 5)]
    [InlineData("autumn", PromoCodeResult.ErrorCodeNotFound, 0)]
    [InlineData("today", PromoCodeResult.Valid, 1)]
    [InlineData("yesterday", PromoCodeResult.ErrorCodeExpired, 0)]
    [InlineData("someday", PromoCodeResult.ErrorCodeExpired, 0)]
    public void A_promo_code_can_be_redeemed_once_and_only_until_it_expires(string code, PromoCodeResult expected, int diamonds)
    {
        // TODAY expires at this moment, written in another time zone.
        var clock = new ManualClock(new(2026, 5, 4, 10, 0, 0, DateTimeKind.Utc));
        // The clock shows 10:00 UTC, which equals 12:00+02:00, so a code is still valid at the
        // very moment it expires. The code "yesterday" ended one second earlier. "soon" is no
        // date, and its code is refused as expired.
        var config = ShippedConfiguration.Load(config => config["promoCodes"] = System.Text.Json.Nodes.JsonNode.Parse("""
            { "promoCodes": [
                { "code": "Spring", "expirationDate": "2026-06-01T00:00:00Z", "reward": { "currency": [ { "currency": 1, "amount": 5 } ] } },
                { "code": "TODAY", "expirationDate": "2026-05-04T12:00:00+02:00", "reward": { "currency": [ { "currency": 1, "amount": 1 } ] } },
                { "code": "yesterday", "expirationDate": "2026-05-04T09:59:59", "reward": {} },
                { "code": "someday", "expirationDate": "soon", "reward": {} }
            ] }
            """));
        var game = new TestGame(config: config, clock: clock);
        var previousDiamonds = game.Currencies.Diamonds;
        Assert.Equal(expected, game.Features.PromoCodes.RedeemPromoCode(code));

        // Rewards are taken only after the restart, which shows that the redeemed code and its
        // unclaimed reward were both saved.
        var restarted = game.Restart();
        RewardsTests.TakeAll(restarted);
        Assert.Equal(previousDiamonds + diamonds, restarted.Currencies.Diamonds);
        // The used code is recognised after a restart and in capitals, so a different spelling
        // gives no second reward.
        if (expected == PromoCodeResult.Valid)
            Assert.Equal(PromoCodeResult.ErrorCodeAlreadyUsed, restarted.Features.PromoCodes.RedeemPromoCode(code.ToUpperInvariant()));
    }
}
