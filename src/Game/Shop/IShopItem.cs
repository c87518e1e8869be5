namespace Brindlefog;

public interface IShopItem
{
    string PackageId { get; }

    string Name { get; }

    string Description { get; }

    Currency Currency { get; }

    int Price { get; }

    string PriceText => Price == 0 ? Localizer.L(LC.SHOP_FREE) : Stringonicer.MakeFancyCurrencySingleLineString(new CurrencyData(Currency, Price));

    RewardConfig Item { get; }

    /// <summary>Given in addition to <see cref="Item"/>.</summary>
    RewardConfig BonusItems { get; }

    /// <summary>Whether its gold is increased by the bonus from resets.</summary>
    bool ApplyResetGoldBonus { get; }

    int Purchases { get; }

    bool CanBePurchased { get; }

    /// <summary>Asks the shop to sell it. The player may still cancel.</summary>
    void Purchase();

    /// <summary>Called by the shop after the payment, to count the purchase.</summary>
    void CompletePurchase();
}
