using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ReplicatorData
{
    [JsonPropertyName("slots")] readonly List<ReplicatorSlotData> slots = [];

    public IReadOnlyList<ReplicatorSlotData> Slots => slots;

    /// <summary>The saved filter for the list of minions that could be copied.</summary>
    [JsonPropertyName("filter")] public FilterData FilterData { get; private set; } = new(SortType.Shards, AvatarType.All, AvatarFaction.All);

    /// <summary>Adds the next slot that is for sale, after those that were bought.</summary>
    public void AddMissing(IEnumerable<ReplicatorSlotUnlockConfig> unlocks)
    {
        foreach (var index in unlocks.Select(unlock => unlock.SlotIndex).Order())
        {
            var slot = slots.Find(slot => slot.ConfigId == index);
            if (slot is null)
                slots.Add(slot = new() { ConfigId = index, IsUnlocked = index == 0 });
            if (!slot.IsUnlocked)
                return;
        }
    }
}

public sealed class ReplicatorSlotData
{
    [JsonPropertyName("id")] public string Id { get; init; } = $"{Guid.NewGuid()}";

    /// <summary>The index of the slot, from 0.</summary>
    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    /// <summary>Whether it was bought.</summary>
    [JsonPropertyName("isUnlocked")] public bool IsUnlocked { get; set; }

    [JsonPropertyName("level")] public int Level { get; set; }

    /// <summary>True from the start until the shards are collected.</summary>
    [JsonPropertyName("isStarted")] public bool IsStarted { get; set; }

    /// <summary>UTC.</summary>
    [JsonPropertyName("startDate")] public DateTime StartDate { get; set; }

    [JsonPropertyName("duration")] public TimeSpan Duration { get; set; }

    /// <summary>The minion that is copied, or null.</summary>
    [JsonPropertyName("slotAvatarId")] public string? SlotAvatarId { get; set; }

    /// <summary>The number of shards that the player gets.</summary>
    [JsonPropertyName("rewardCards")] public int RewardCards { get; set; }

    /// <summary>The time is over, or the player has paid to finish earlier.</summary>
    [JsonPropertyName("isFinished")] public bool IsFinished { get; set; }
}
