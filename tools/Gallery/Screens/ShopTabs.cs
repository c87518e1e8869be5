/*
 * Shows the shop with one tab open. The base class creates the shell, sets the trophies and lets
 * the delegate of the derived entry switch the tab of the home screen's shop. That same shop
 * object is then shown over home.
 */
namespace Gallery;

/// <summary>The shop, with one of its signs pressed.</summary>
abstract class ShopTab(Action<ShopUI.VM> open) : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        shell.Features.Currencies.Trophies = 1320;
        var home = shell.Home();
        open(home.Shop);
        return shell.Show(home, home.Shop);
    }
}

sealed class ShopDiamonds() : ShopTab(shop => shop.ShowPremiumCurrencyTab(true));

sealed class ShopSupplies() : ShopTab(shop => shop.ShowResourceTab(true));

sealed class ShopOffers() : ShopTab(shop => shop.ShowSpecialTab(true));

sealed class ShopArtefacts() : ShopTab(shop => shop.ShowArtefactTab(true));

sealed class ShopMinions() : ShopTab(shop => shop.ShowAvatarTab(true));

sealed class ShopOddments() : ShopTab(shop => shop.ShowOtherTab(true));
