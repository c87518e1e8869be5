namespace Gallery;

/// <summary>The offer that flies over the map, seen from near.</summary>
sealed class ShopSpecialPopup() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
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
