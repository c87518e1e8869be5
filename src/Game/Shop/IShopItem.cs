namespace Brindlefog;

/// <summary>Whatever can be bought in the shop.</summary>
public interface IShopItem
{
    string PackageId { get; }

    string Name { get; }

    string Description { get; }

    Currency Currency { get; }

    int Price { get; }

    string PriceText => Price == 0 ? Localizer.L(LC.SHOP_FREE) : Stringonicer.MakeFancyCurrencySingleLineString(new CurrencyData(Currency, Price));

    RewardConfig Item { get; }

    /// <summary>Given on top.</summary>
    RewardConfig BonusItems { get; }

    /// <summary>Its gold grows with what starting over has earned.</summary>
    bool ApplyResetGoldBonus { get; }

    int Purchases { get; }

    bool CanBePurchased { get; }

    /// <summary>Asks the shop for it, and the shop for the price.</summary>
    void Purchase();

    /// <summary>Counts it: it is paid.</summary>
    void CompletePurchase();
}
