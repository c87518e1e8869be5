namespace Gallery;

/// <summary>The offer that flies over the map, seen from near.</summary>
sealed class ShopSpecialPopup() : SpecialOffer("souls-2");

/// <summary>No package holds more.</summary>
sealed class ShopBasketPopup() : SpecialOffer("basket");

abstract class SpecialOffer(string good) : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        while (shell.Features.Shop.CurrentSpecial?.ReferenceId != good)
            shell.Features.Shop.RefreshSpecialOffers();
        return shell.Show(shell.Home(), ShopSpecialPopupUI.VM.Create(shell.Features.Shop, shell.Features.Avatars, shell.Features.Currencies, shell.Views)!);
    }
}

/// <summary>Somebody has lost, and the keeper is sorry.</summary>
sealed class ShopLoserPopup() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), ShopLoserPopupUI.VM.Create(shell.Features.Shop, shell.Features.Avatars, shell.Features.Currencies, shell.Views)!);
    }
}
