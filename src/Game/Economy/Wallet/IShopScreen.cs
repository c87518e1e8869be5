namespace Brindlefog;

/// <summary>The shop as the wallet needs it: a screen that opens on a tab.</summary>
public interface IShopScreen
{
    ViewModel Screen { get; }

    bool ShowResourceTab(bool show);

    bool ShowPremiumCurrencyTab(bool show);

    /// <param name="show">False changes nothing.</param>
    /// <param name="packageId">The good that the player came for.</param>
    bool ShowOtherTab(bool show, string? packageId = null);

    bool ShowAvatarTab(bool show);

    bool ShowArtefactTab(bool show);
}
