using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The boosts and free portals that advertisements give, and what they cost in diamonds.</summary>
public sealed class AdsConfig
{
    [JsonPropertyName("hpBonus")] public AdBonusConfig HpBonus { get; init; } = new();

    [JsonPropertyName("speedBonus")] public AdBonusConfig SpeedBonus { get; init; } = new();

    [JsonPropertyName("attackBonus")] public AdBonusConfig AttackBonus { get; init; } = new();

    [JsonPropertyName("specialBonus")] public AdBonusConfig SpecialBonus { get; init; } = new();

    /// <summary>More gold.</summary>
    [JsonPropertyName("rewardBonus")] public AdBonusConfig RewardBonus { get; init; } = new();

    /// <summary>Faster fights.</summary>
    [JsonPropertyName("accelerateBonus")] public AdBonusConfig AccelerateBonus { get; init; } = new();

    /// <summary>Diamonds for one boost without an advertisement.</summary>
    [JsonPropertyName("diamondCost")] public long DiamondCost { get; init; }

    /// <summary>Diamonds that one boost costs in addition to an advertisement, until an advertisement alone is enough again.</summary>
    [JsonPropertyName("diamondCostWithAd")] public long DiamondCostWithAd { get; init; }

    /// <summary>Diamonds instead of the advertisement before a fight, once <see cref="WatchAdButton.VM.Mode.Purchase"/> is in use.</summary>
    [JsonPropertyName("diamondCostPreBattle")] public long DiamondCostPreBattle { get; init; }

    /// <summary>Number of advertisements after which a popup points out ad-free time.</summary>
    [JsonPropertyName("showAdFreePopupInterval")] public int ShowAdFreePopupInterval { get; init; }

    /// <summary>Seconds by which a single boost is extended.</summary>
    [JsonPropertyName("longExtendDuration")] public double LongExtendDuration { get; init; }

    /// <summary>Seconds by which the offer before a fight extends each boost.</summary>
    [JsonPropertyName("shortExtendDuration")] public double ShortExtendDuration { get; init; }

    /// <summary>Minutes until a boost can be extended for an advertisement alone again.</summary>
    [JsonPropertyName("freeAdRefreshTime")] public long FreeAdRefreshTime { get; init; }

    /// <summary>Seconds from the last use of a free portal until there are new ones.</summary>
    [JsonPropertyName("portalAdRefreshDuration")] public double PortalRefreshDuration { get; init; }

    /// <summary>Maximum number of free portals.</summary>
    [JsonPropertyName("portalFreeAdUses")] public int PortalFreeAdUses { get; init; }

    /// <summary>Whether the player gets the reward even if the advertisement fails.</summary>
    [JsonPropertyName("rewardOnError")] public bool RewardOnError { get; init; }
}

public sealed class AdBonusConfig
{
    /// <summary>In percent, except for faster fights: there it multiplies the speed.</summary>
    [JsonPropertyName("bonusFactor")] public float BonusFactor { get; init; }
}
