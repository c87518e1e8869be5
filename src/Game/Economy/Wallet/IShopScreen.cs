namespace Brindlefog;

/// <summary>The shop as the wallet needs it: a screen that opens on a tab.</summary>
public interface IShopScreen
{
    ViewModel Screen { get; }

    bool ShowResourceTab(bool show);

    bool ShowPremiumCurrencyTab(bool show);
}
