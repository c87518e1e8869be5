using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the player does in event raids, and what they have brought.</summary>
public sealed class EventRaidRankingData
{
    /// <summary>Waits to be handed out.</summary>
    [JsonPropertyName("reward")] public RankedEventReward? Reward { get; set; }

    /// <summary>That the reward is for.</summary>
    [JsonPropertyName("lastEventRank")] public int LastEventRank { get; set; }

    /// <summary>Those that the player has seen, until their end is settled; for a clock that is put back also those that were paid.</summary>
    [JsonPropertyName("events")] public List<RankedEvent> Events { get; private set; } = [];

    /// <summary>The only event that older saves know; 0 in all others.</summary>
    [JsonPropertyName("lastEventId")] public int LastEventId { get; set; }

    /// <summary>The place of its raid in the list of event raids.</summary>
    [JsonPropertyName("lastRaidId")] public int LastRaidId { get; set; }
}
