using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Settings for all raids. Times are in seconds.</summary>
public sealed class GeneralRaidsConfig
{
    [JsonPropertyName("duration")] public float MaxFightDuration { get; init; }

    /// <summary>The fraction of a stage's reward that is paid for a defeat.</summary>
    [JsonPropertyName("coinMultiplicatorLost")] public float CoinMultiplierLost { get; init; }

    /// <summary>The reward with an advertisement, relative to the reward without one.</summary>
    [JsonPropertyName("coinMultiplicatorAd")] public float CoinMultiplierAd { get; init; }

    /// <summary>Shards that replace the usual ones of some main raid stages.</summary>
    [JsonPropertyName("tutorialRewards")] public IReadOnlyList<TutorialRewardConfig> AdditionalTutorialRewards { get; init; } = [];

    /// <summary>The duration of one event raid.</summary>
    [JsonPropertyName("eventRaidDuration")] public int EventRaidDuration { get; init; }

    /// <summary>The interval at which the running event raid restarts from its first stage, for all players.</summary>
    [JsonPropertyName("eventRaidResetDuration")] public int EventRaidResetDuration { get; init; }

    /// <summary>Not used: the next event is always announced.</summary>
    [JsonPropertyName("eventRaidTeaserDuration")] public int EventRaidTeaserDuration { get; init; }

    [JsonPropertyName("isEnabled")] public bool IsEventRaidEnabled { get; init; }
}

public sealed class TutorialRewardConfig
{
    [JsonPropertyName("raidLevel")] public int RaidLevel { get; init; }

    [JsonPropertyName("shardPack")] public ShardPackConfig? ShardPack { get; init; }

    /// <summary>Only until the player has won this stage for the first time.</summary>
    [JsonPropertyName("onlyOnce")] public bool RewardOnlyOnce { get; init; }
}
