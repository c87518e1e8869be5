namespace Brindlefog;

/// <summary>
/// The part of the shop that the wallet needs: a screen that opens on a given tab. Each method returns whether another tab was open
/// before, and does nothing if its argument is false.
/// </summary>
public interface IShopScreen
{
    ViewModel Screen { get; }

    bool ShowResourceTab(bool show);

    bool ShowPremiumCurrencyTab(bool show);

    /// <param name="packageId">The offer that the player is looking for.</param>
    bool ShowOtherTab(bool show, string? packageId = null);

    bool ShowAvatarTab(bool show);

    bool ShowArtefactTab(bool show);
}
