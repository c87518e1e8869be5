using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What holds for all raids. Times are seconds.</summary>
public sealed class GeneralRaidsConfig
{
    [JsonPropertyName("duration")] public float MaxFightDuration { get; init; }

    /// <summary>The part of a stage's pay for a lost fight.</summary>
    [JsonPropertyName("coinMultiplicatorLost")] public float CoinMultiplierLost { get; init; }

    /// <summary>The pay after an advertisement, compared with the pay without.</summary>
    [JsonPropertyName("coinMultiplicatorAd")] public float CoinMultiplierAd { get; init; }

    /// <summary>Shards that some stages of the main raid give in place of their own.</summary>
    [JsonPropertyName("tutorialRewards")] public IReadOnlyList<TutorialRewardConfig> AdditionalTutorialRewards { get; init; } = [];

    /// <summary>How long one event raid runs.</summary>
    [JsonPropertyName("eventRaidDuration")] public int EventRaidDuration { get; init; }

    /// <summary>How often everybody starts it from its first stage.</summary>
    [JsonPropertyName("eventRaidResetDuration")] public int EventRaidResetDuration { get; init; }

    [JsonPropertyName("eventRaidTeaserDuration")] public int EventRaidTeaserDuration { get; init; }

    [JsonPropertyName("isEnabled")] public bool IsEventRaidEnabled { get; init; }
}

public sealed class TutorialRewardConfig
{
    [JsonPropertyName("raidLevel")] public int RaidLevel { get; init; }

    [JsonPropertyName("shardPack")] public ShardPackConfig? ShardPack { get; init; }

    /// <summary>Only for who has never been further.</summary>
    [JsonPropertyName("onlyOnce")] public bool RewardOnlyOnce { get; init; }
}
