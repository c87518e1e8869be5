using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ShopData
{
    /// <summary>One for each item, including those that are no longer sold.</summary>
    [JsonPropertyName("shopItems")] public List<ShopItemData> ShopItemData { get; private set; } = [];

    /// <summary>The running special offers, and the offers after a lost fight.</summary>
    [JsonPropertyName("specials")] public List<SpecialShopItemData> Specials { get; private set; } = [];

    [JsonPropertyName("dailySpecial")] public SpecialShopItemData? DailySpecial { get; set; }
}

public sealed class ShopItemData(string configId)
{
    [JsonPropertyName("configId")] public string ConfigId { get; } = configId;

    [JsonPropertyName("purchases")] public int Purchases { get; set; }
}

public sealed class SpecialShopItemData(string packageId, DateTime expirationDate, int durationIndex)
{
    [JsonPropertyName("packageId")] public string PackageId { get; } = packageId;

    /// <summary>When the offer ends. The daily special can be taken from then on.</summary>
    [JsonPropertyName("expirationDate")] public DateTime ExpirationDate { get; set; } = expirationDate;

    /// <summary>The slot of a special offer, an index of <see cref="ShopConfig.SpecialDurations"/>.</summary>
    [JsonPropertyName("durationIndex")] public int DurationIndex { get; } = durationIndex;

    /// <summary>Only for the daily special. Purchases of an offer are counted for its item.</summary>
    [JsonPropertyName("purchases")] public int Purchases { get; set; }

    /// <summary>True until the player has looked at the offers.</summary>
    [JsonPropertyName("isNew")] public bool IsNew { get; set; } = true;
}
