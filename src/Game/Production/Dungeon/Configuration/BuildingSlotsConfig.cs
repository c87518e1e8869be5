using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The places where minions work.</summary>
public sealed class BuildingSlotsConfig
{
    [JsonPropertyName("slots")] public IReadOnlyList<BuildingSlotConfig> Slots { get; init; } = [];

    /// <summary>The same for all places of all rooms.</summary>
    [JsonPropertyName("slotUpgrades")] public IReadOnlyList<SlotUpgradeConfig> SlotUpgrades { get; init; } = [];

    /// <summary>With so many shards a minion works as hard as it can.</summary>
    [JsonPropertyName("maxPossibleSlotShardAmount")] public int MaxPossibleSlotShardAmount { get; init; }

    /// <summary>So many cards a new place takes.</summary>
    [JsonPropertyName("minPossibleSlotCardAmount")] public int MinPossibleSlotCardAmount { get; init; }

    /// <summary>Nothing beyond it has a price.</summary>
    public int MaxSlotUpgrades => SlotUpgrades.Count;
}

public sealed class BuildingSlotConfig
{
    /// <summary>Of the room.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("slotUnlocks")] public IReadOnlyList<BuildingSlotUnlockConfig> SlotUnlocks { get; init; } = [];
}

public sealed class BuildingSlotUnlockConfig(int unlockLevel, CurrencyCostConfig unlockCost)
{
    /// <summary>The level of the room from which it can be bought.</summary>
    [JsonPropertyName("slotUnlock")] public int UnlockLevel { get; } = unlockLevel;

    [JsonPropertyName("currencyCost")] public CurrencyCostConfig UnlockCost { get; } = unlockCost;
}
