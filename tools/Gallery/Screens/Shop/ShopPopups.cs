namespace Gallery;

/// <summary>The offer that flies over the map, opened.</summary>
sealed class ShopSpecialPopup() : SpecialOffer("souls-2");

/// <summary>The package with the most in it.</summary>
sealed class ShopBasketPopup() : SpecialOffer("basket");

abstract class SpecialOffer(string referenceId) : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        while (shell.Features.Shop.CurrentSpecial?.ReferenceId != referenceId)
            shell.Features.Shop.RefreshSpecialOffers();
        return shell.Show(shell.Home(), ShopSpecialPopupUI.VM.Create(shell.Features.Shop, shell.Features.Avatars, shell.Features.Currencies, shell.Views)!);
    }
}

/// <summary>An offer after a defeat.</summary>
sealed class ShopLoserPopup() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        return shell.Show(shell.Home(), ShopLoserPopupUI.VM.Create(shell.Features.Shop, shell.Features.Avatars, shell.Features.Currencies, shell.Views)!);
    }
}
