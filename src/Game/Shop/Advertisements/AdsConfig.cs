using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What players get for watching advertisements.</summary>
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

    /// <summary>Diamonds for one boost with an advertisement, while the free one is used up.</summary>
    [JsonPropertyName("diamondCostWithAd")] public long DiamondCostWithAd { get; init; }

    /// <summary>Diamonds for the offer before a fight.</summary>
    [JsonPropertyName("diamondCostPreBattle")] public long DiamondCostPreBattle { get; init; }

    /// <summary>After so many advertisements the game says that there is a way without.</summary>
    [JsonPropertyName("showAdFreePopupInterval")] public int ShowAdFreePopupInterval { get; init; }

    /// <summary>Seconds that one boost gains by its own advertisement.</summary>
    [JsonPropertyName("longExtendDuration")] public double LongExtendDuration { get; init; }

    /// <summary>Seconds that each boost gains by the offer before a fight.</summary>
    [JsonPropertyName("shortExtendDuration")] public double ShortExtendDuration { get; init; }

    /// <summary>Minutes until a boost has its next free advertisement.</summary>
    [JsonPropertyName("freeAdRefreshTime")] public long FreeAdRefreshTime { get; init; }

    /// <summary>Seconds from the last free portal until there are new ones.</summary>
    [JsonPropertyName("portalAdRefreshDuration")] public double PortalRefreshDuration { get; init; }

    /// <summary>So many free portals there are at most.</summary>
    [JsonPropertyName("portalFreeAdUses")] public int PortalFreeAdUses { get; init; }

    /// <summary>Whether an advertisement that fails is paid for all the same.</summary>
    [JsonPropertyName("rewardOnError")] public bool RewardOnError { get; init; }
}

public sealed class AdBonusConfig
{
    /// <summary>In percent; for faster fights, how many times as fast.</summary>
    [JsonPropertyName("bonusFactor")] public float BonusFactor { get; init; }
}
