using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>An item of the shop: its content, and how often it can be bought.</summary>
public abstract class ShopItemConfig
{
    /// <summary>Saves, offers and coupons refer to it.</summary>
    [JsonPropertyName("id")] public string PackageId { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    [JsonPropertyName("item")] public RewardConfig Item { get; init; } = new();

    /// <summary>Given in addition to <see cref="Item"/>.</summary>
    [JsonPropertyName("bonusItems")] public RewardConfig BonusItems { get; init; } = new();

    /// <summary>Sold only in offers.</summary>
    [JsonPropertyName("isHidden")] public bool IsHidden { get; init; }

    /// <summary>Less than 1 means unlimited.</summary>
    [JsonPropertyName("maxPurchases")] public int MaxPurchases { get; init; }
}

/// <summary>Sold for a currency of the game.</summary>
public sealed class IngameShopItemConfig : ShopItemConfig
{
    [JsonPropertyName("price")] public int Price { get; init; }

    [JsonPropertyName("currency")] public Currency Currency { get; init; }

    /// <summary>Whether its gold is increased by the bonus from resets.</summary>
    [JsonPropertyName("applyResetGoldBonus")] public bool ApplyResetGoldBonus { get; init; }
}

/// <summary>Sold for real money where there is a store, otherwise for diamonds.</summary>
public sealed class PaymentShopItemConfig : ShopItemConfig
{
    [JsonPropertyName("fallbackDiamondCost")] public int FallbackDiamondCost { get; init; }
}
