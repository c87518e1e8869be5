using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>An event raid in which the player has a score.</summary>
public sealed class RankedEvent
{
    /// <summary>The start of the event, which identifies its leaderboard.</summary>
    [JsonPropertyName("start")] public DateTime Start { get; init; }

    /// <summary>The index in the list of event raids.</summary>
    [JsonPropertyName("raid")] public int RaidId { get; init; }

    /// <summary>All points, including those that the server hasn't received.</summary>
    [JsonPropertyName("score")] public float Score { get; set; }

    [JsonPropertyName("paid")] public bool IsPaid { get; set; }
}
