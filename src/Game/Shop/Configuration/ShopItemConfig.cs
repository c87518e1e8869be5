using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A good: what is in it, and how often somebody may buy it.</summary>
public abstract class ShopItemConfig
{
    /// <summary>Saves, offers and coupons refer to it.</summary>
    [JsonPropertyName("id")] public string PackageId { get; init; } = "";

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    [JsonPropertyName("item")] public RewardConfig Item { get; init; } = new();

    /// <summary>Given on top.</summary>
    [JsonPropertyName("bonusItems")] public RewardConfig BonusItems { get; init; } = new();

    /// <summary>Sold only in offers.</summary>
    [JsonPropertyName("isHidden")] public bool IsHidden { get; init; }

    /// <summary>Less than 1 is as often as one likes.</summary>
    [JsonPropertyName("maxPurchases")] public int MaxPurchases { get; init; }
}

/// <summary>Sold for a currency of the game.</summary>
public sealed class IngameShopItemConfig : ShopItemConfig
{
    [JsonPropertyName("price")] public int Price { get; init; }

    [JsonPropertyName("currency")] public Currency Currency { get; init; }

    /// <summary>Its gold grows with what starting over has earned.</summary>
    [JsonPropertyName("applyResetGoldBonus")] public bool ApplyResetGoldBonus { get; init; }
}

/// <summary>Sold for money where there is a store, and for diamonds where there is none.</summary>
public sealed class PaymentShopItemConfig : ShopItemConfig
{
    [JsonPropertyName("fallbackDiamondCost")] public int FallbackDiamondCost { get; init; }
}
