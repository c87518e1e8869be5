using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ReplicatorData
{
    [JsonPropertyName("slots")] readonly List<ReplicatorSlotData> slots = [];

    public IReadOnlyList<ReplicatorSlotData> Slots => slots;

    /// <summary>How the player wants to see those who could be copied.</summary>
    [JsonPropertyName("filter")] public FilterData FilterData { get; private set; } = new(SortType.Shards, AvatarType.All, AvatarFaction.All);

    /// <summary>After the slots that were bought comes the next one that can be.</summary>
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

    /// <summary>Which slot it is, from 0.</summary>
    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    /// <summary>Whether it was bought.</summary>
    [JsonPropertyName("isUnlocked")] public bool IsUnlocked { get; set; }

    [JsonPropertyName("level")] public int Level { get; set; }

    /// <summary>From the start until the shards are collected.</summary>
    [JsonPropertyName("isStarted")] public bool IsStarted { get; set; }

    [JsonPropertyName("startDate")] public DateTime StartDate { get; set; }

    [JsonPropertyName("duration")] public TimeSpan Duration { get; set; }

    [JsonPropertyName("slotAvatarId")] public string? SlotAvatarId { get; set; }

    /// <summary>How many shards come out.</summary>
    [JsonPropertyName("rewardCards")] public int RewardCards { get; set; }

    /// <summary>By its time or by diamonds.</summary>
    [JsonPropertyName("isFinished")] public bool IsFinished { get; set; }
}
