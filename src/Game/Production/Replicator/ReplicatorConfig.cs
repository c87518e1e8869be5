using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ReplicatorConfig
{
    /// <summary>The same for all slots.</summary>
    [JsonPropertyName("slotUpgrades")] public IReadOnlyList<SlotUpgradeConfig> SlotUpgrades { get; init; } = [];

    [JsonPropertyName("slotUnlocks")] public IReadOnlyList<ReplicatorSlotUnlockConfig> SlotUnlocks { get; init; } = [];

    /// <summary>The fewest shards of one replication.</summary>
    [JsonPropertyName("minRewardedMinionShards")] public int MinRewardedMinionShards { get; init; }

    /// <summary>The most shards of one replication.</summary>
    [JsonPropertyName("maxRewardedMinionShards")] public int MaxRewardedMinionShards { get; init; }

    /// <summary>The duration for the most shards.</summary>
    [JsonPropertyName("maxDurationInMinutes")] public int MaxDurationInMinutes { get; init; }

    [JsonPropertyName("baseSoulCostPerRewardedShard")] public float BaseSoulCostPerRewardedShard { get; init; }

    /// <summary>The price grows with the minion's shards to this power.</summary>
    [JsonPropertyName("soulCostMinionShardExponent")] public float SoulCostMinionShardExponent { get; init; }

    /// <summary>The price grows with the rank of the minion's rarity to this power.</summary>
    [JsonPropertyName("soulCostMinionRarityExponent")] public float SoulCostMinionRarityExponent { get; init; }

    [JsonPropertyName("finishDiamondCostPerMinute")] public float FinishDiamondCostPerMinute { get; init; }

    /// <summary>The most shards that a minion may have in a new slot. Each upgrade adds one.</summary>
    [JsonPropertyName("minPossibleSlotCardAmount")] public int MinPossibleSlotCardAmount { get; init; }

    public int MaxSlotUpgrades => SlotUpgrades.Count;

    /// <summary>Rounded down to whole minutes.</summary>
    public TimeSpan DurationPerShard => TimeSpan.FromMinutes(MaxRewardedMinionShards > 0 ? MaxDurationInMinutes / MaxRewardedMinionShards : 0);
}

public sealed class ReplicatorSlotUnlockConfig(int slotIndex, int cost, Currency currency)
{
    /// <summary>From 0. Slot 0 is unlocked from the start.</summary>
    [JsonPropertyName("slotIndex")] public int SlotIndex { get; } = slotIndex;

    [JsonPropertyName("cost")] public int Cost { get; } = cost;

    [JsonPropertyName("currency")] public Currency Currency { get; } = currency;
}
