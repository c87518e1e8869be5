/*
 * Shows the shop with a given tab open, and the shop after a purchase. Each derived entry passes
 * only the call that opens its tab, and the base prepares the shell, opens the tab and shows home
 * and shop. ShopSoldOut prepares its own shell, because it needs diamonds and a delayed purchase.
 */
namespace Gallery;

/// <summary>The shop with one of its tabs open.</summary>
abstract class ShopTab(Action<ShopUI.VM> open) : Entry("Screens")
{
    /// <summary>Whether today's free offer is still there.</summary>
    protected virtual bool HasCatchOfTheDay => false;

    public override Node Create()
    {
        var shell = new SampleShell();
        // Changes the expiry before Update runs, so that Update already works with the new date.
        if (HasCatchOfTheDay)
            shell.Features.Save.Shop.DailySpecial!.ExpirationDate = default;
        shell.Features.Shop.Update();
        shell.Features.Currencies.Trophies = 1320;
        var home = shell.Home();
        // The tab is opened on the same view model that is shown next.
        open(home.Shop);
        return shell.Show(home, home.Shop);
    }
}

sealed class ShopDiamonds() : ShopTab(shop => shop.ShowPremiumCurrencyTab(true));

sealed class ShopSupplies() : ShopTab(shop => shop.ShowResourceTab(true));

sealed class ShopOffers() : ShopTab(shop => shop.ShowSpecialTab(true));

sealed class ShopArtefacts() : ShopTab(shop => shop.ShowArtefactTab(true));

sealed class ShopMinions() : ShopTab(shop => shop.ShowAvatarTab(true));

sealed class ShopOddments() : ShopTab(shop => shop.ShowOtherTab(true))
{
    protected override bool HasCatchOfTheDay => true;
}

/// <summary>After today's free offer was taken.</summary>
sealed class ShopOddmentsLater() : ShopTab(shop => shop.ShowOtherTab(true));

/// <summary>The last one of a good is bought.</summary>
sealed class ShopSoldOut() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Currencies.Diamonds = 100_000;
        var home = shell.Home();
        home.Shop.ShowOtherTab(true);
        var screen = shell.Show(home, home.Shop);
        // The purchase is passed as a delegate and runs later, not while the screen is created.
        // First throws if the open tab has no exclusive card.
        screen.After(1, home.Shop.ItemViewModels.First(card => card.IsExclusive).Purchase);
        return screen;
    }
}
