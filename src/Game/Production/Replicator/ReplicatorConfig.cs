using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ReplicatorConfig
{
    /// <summary>The same for all slots.</summary>
    [JsonPropertyName("slotUpgrades")] public IReadOnlyList<SlotUpgradeConfig> SlotUpgrades { get; init; } = [];

    [JsonPropertyName("slotUnlocks")] public IReadOnlyList<ReplicatorSlotUnlockConfig> SlotUnlocks { get; init; } = [];

    /// <summary>The fewest shards that are made at once.</summary>
    [JsonPropertyName("minRewardedMinionShards")] public int MinRewardedMinionShards { get; init; }

    /// <summary>The most shards that are made at once.</summary>
    [JsonPropertyName("maxRewardedMinionShards")] public int MaxRewardedMinionShards { get; init; }

    /// <summary>For the most shards.</summary>
    [JsonPropertyName("maxDurationInMinutes")] public int MaxDurationInMinutes { get; init; }

    [JsonPropertyName("baseSoulCostPerRewardedShard")] public float BaseSoulCostPerRewardedShard { get; init; }

    /// <summary>How much dearer a minion becomes with its shards.</summary>
    [JsonPropertyName("soulCostMinionShardExponent")] public float SoulCostMinionShardExponent { get; init; }

    /// <summary>How much dearer a rare minion is.</summary>
    [JsonPropertyName("soulCostMinionRarityExponent")] public float SoulCostMinionRarityExponent { get; init; }

    [JsonPropertyName("finishDiamondCostPerMinute")] public float FinishDiamondCostPerMinute { get; init; }

    /// <summary>So many cards a new slot takes.</summary>
    [JsonPropertyName("minPossibleSlotCardAmount")] public int MinPossibleSlotCardAmount { get; init; }

    /// <summary>Nothing beyond it has a price.</summary>
    public int MaxSlotUpgrades => SlotUpgrades.Count;

    /// <summary>Whole minutes.</summary>
    public TimeSpan DurationPerShard => TimeSpan.FromMinutes(MaxRewardedMinionShards > 0 ? MaxDurationInMinutes / MaxRewardedMinionShards : 0);
}

public sealed class ReplicatorSlotUnlockConfig(int slotIndex, int cost, Currency currency)
{
    /// <summary>From 0. The first is open from the start.</summary>
    [JsonPropertyName("slotIndex")] public int SlotIndex { get; } = slotIndex;

    [JsonPropertyName("cost")] public int Cost { get; } = cost;

    [JsonPropertyName("currency")] public Currency Currency { get; } = currency;
}
