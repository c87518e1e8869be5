using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ShopData
{
    /// <summary>One for each good that there has ever been.</summary>
    [JsonPropertyName("shopItems")] public List<ShopItemData> ShopItemData { get; private set; } = [];

    /// <summary>The special offers that run, and the offers for losers.</summary>
    [JsonPropertyName("specials")] public List<SpecialShopItemData> Specials { get; private set; } = [];

    [JsonPropertyName("dailySpecial")] public SpecialShopItemData? DailySpecial { get; set; }
}

/// <summary>How often a good was bought.</summary>
public sealed class ShopItemData(string configId)
{
    [JsonPropertyName("configId")] public string ConfigId { get; } = configId;

    [JsonPropertyName("purchases")] public int Purchases { get; set; }
}

public sealed class SpecialShopItemData(string packageId, DateTime expirationDate, int durationIndex)
{
    [JsonPropertyName("packageId")] public string PackageId { get; } = packageId;

    /// <summary>When the offer ends; the daily special can be had from then on.</summary>
    [JsonPropertyName("expirationDate")] public DateTime ExpirationDate { get; set; } = expirationDate;

    /// <summary>The place of a special offer.</summary>
    [JsonPropertyName("durationIndex")] public int DurationIndex { get; } = durationIndex;

    /// <summary>Of the daily special. An offer counts with the good that it sells.</summary>
    [JsonPropertyName("purchases")] public int Purchases { get; set; }

    /// <summary>Until the player has looked at the shop.</summary>
    [JsonPropertyName("isNew")] public bool IsNew { get; set; } = true;
}
