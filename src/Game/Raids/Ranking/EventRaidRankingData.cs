using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The player's results in event raids.</summary>
public sealed class EventRaidRankingData
{
    /// <summary>A prize that the player hasn't collected yet.</summary>
    [JsonPropertyName("reward")] public RankedEventReward? Reward { get; set; }

    /// <summary>The rank that earned <see cref="Reward"/>.</summary>
    [JsonPropertyName("lastEventRank")] public int LastEventRank { get; set; }

    /// <summary>Events that aren't settled yet, and paid ones, so that a clock that was put back doesn't pay them again.</summary>
    [JsonPropertyName("events")] public List<RankedEvent> Events { get; private set; } = [];

    /// <summary>Only in older saves, which store a single event; otherwise 0.</summary>
    [JsonPropertyName("lastEventId")] public int LastEventId { get; set; }

    /// <summary>The index in the list of event raids. Belongs to <see cref="LastEventId"/>.</summary>
    [JsonPropertyName("lastRaidId")] public int LastRaidId { get; set; }
}
