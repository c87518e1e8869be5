using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class AdsData
{
    /// <summary>Whether the player has agreed to see advertisements.</summary>
    [JsonPropertyName("activated")] public bool IsActivated { get; set; }

    [JsonPropertyName("hpBonus")] public AdBonusData HpBonus { get; init; } = new();

    [JsonPropertyName("speedBonus")] public AdBonusData SpeedBonus { get; init; } = new();

    [JsonPropertyName("attackBonus")] public AdBonusData AttackBonus { get; init; } = new();

    [JsonPropertyName("specialBonus")] public AdBonusData SpecialBonus { get; init; } = new();

    [JsonPropertyName("rewardBonus")] public AdBonusData RewardBonus { get; init; } = new();

    [JsonPropertyName("accelerateBonus")] public AdBonusData AccelerateBonus { get; init; } = new();

    [JsonPropertyName("adFreeExpirationDate")] public DateTime AdFreeExpirationDate { get; set; }

    /// <summary>When the ad-free time was last extended.</summary>
    [JsonPropertyName("adFreeExtensionDate")] public DateTime AdFreeExtensionDate { get; set; }

    [JsonPropertyName("isAdFreeForever")] public bool IsAdFreeForever { get; set; }

    [JsonPropertyName("watchedAds")] public int WatchedAds { get; set; }

    /// <summary>When a free portal was last used.</summary>
    [JsonPropertyName("lastPortalAdRefreshTime")] public DateTime LastPortalTime { get; set; } = DateTime.UtcNow;

    [JsonPropertyName("freePortalUses")] public int FreePortalUses { get; set; } = 1;
}

public sealed class AdBonusData
{
    /// <summary>When the boost was last extended for an advertisement alone. For a while after that, the player has to pay diamonds as well.</summary>
    [JsonPropertyName("lastFreeAdDate")] public DateTime LastFreeAdDate { get; set; }

    [JsonPropertyName("expirationDate")] public DateTime ExpirationDate { get; set; }

    /// <summary>When the boost was last extended.</summary>
    [JsonPropertyName("extensionDate")] public DateTime ExtensionDate { get; set; }
}
