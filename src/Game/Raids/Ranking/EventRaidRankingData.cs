using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the player did in the last event raid that the server was asked about.</summary>
public sealed class EventRaidRankingData
{
    /// <summary>Waits to be handed out.</summary>
    [JsonPropertyName("reward")] public RankedEventReward? Reward { get; set; }

    /// <summary>The event that ran when that was asked: the next one to ask about.</summary>
    [JsonPropertyName("lastEventId")] public int LastEventId { get; set; }

    /// <summary>0 without a rank.</summary>
    [JsonPropertyName("lastEventRank")] public int LastEventRank { get; set; }

    /// <summary>The place of its raid in the list of event raids.</summary>
    [JsonPropertyName("lastRaidId")] public int LastRaidId { get; set; }

    /// <summary>When the event began whose points are counted here.</summary>
    [JsonPropertyName("scoredEvent")] public DateTime ScoredEvent { get; set; }

    /// <summary>All of them, also those that the server hasn't heard of.</summary>
    [JsonPropertyName("score")] public float Score { get; set; }

    /// <summary>The event before, until its end is settled.</summary>
    [JsonPropertyName("lastScoredEvent")] public DateTime LastScoredEvent { get; set; }

    [JsonPropertyName("lastScore")] public float LastScore { get; set; }
}
