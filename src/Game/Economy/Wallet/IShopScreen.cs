namespace Brindlefog;

/// <summary>The part of the shop that the wallet needs: a screen that opens on a given tab.</summary>
public interface IShopScreen
{
    ViewModel Screen { get; }

    bool ShowResourceTab(bool show);

    bool ShowPremiumCurrencyTab(bool show);

    /// <param name="show">False does nothing.</param>
    /// <param name="packageId">The offer that the player is looking for.</param>
    bool ShowOtherTab(bool show, string? packageId = null);

    bool ShowAvatarTab(bool show);

    bool ShowArtefactTab(bool show);
}
