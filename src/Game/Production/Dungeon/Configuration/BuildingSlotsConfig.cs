using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The slots of all rooms, and what they have in common.</summary>
public sealed class BuildingSlotsConfig
{
    [JsonPropertyName("slots")] public IReadOnlyList<BuildingSlotConfig> Slots { get; init; } = [];

    /// <summary>The same for all slots of all rooms.</summary>
    [JsonPropertyName("slotUpgrades")] public IReadOnlyList<SlotUpgradeConfig> SlotUpgrades { get; init; } = [];

    /// <summary>The most shards that a minion may have in any slot. Its bonus grows up to this number.</summary>
    [JsonPropertyName("maxPossibleSlotShardAmount")] public int MaxPossibleSlotShardAmount { get; init; }

    /// <summary>The most shards that a minion may have in a new slot. Each upgrade adds one.</summary>
    [JsonPropertyName("minPossibleSlotCardAmount")] public int MinPossibleSlotCardAmount { get; init; }

    public int MaxSlotUpgrades => SlotUpgrades.Count;
}

/// <summary>All slots of one room.</summary>
public sealed class BuildingSlotConfig
{
    /// <summary>The id of the room.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("slotUnlocks")] public IReadOnlyList<BuildingSlotUnlockConfig> SlotUnlocks { get; init; } = [];
}

/// <summary>One slot.</summary>
public sealed class BuildingSlotUnlockConfig(int unlockLevel, CurrencyCostConfig unlockCost)
{
    /// <summary>The level of the room from which the slot can be bought.</summary>
    [JsonPropertyName("slotUnlock")] public int UnlockLevel { get; } = unlockLevel;

    [JsonPropertyName("currencyCost")] public CurrencyCostConfig UnlockCost { get; } = unlockCost;
}
