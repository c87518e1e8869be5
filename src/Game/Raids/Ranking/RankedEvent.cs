using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>An event raid whose ranking the player has seen.</summary>
public sealed class RankedEvent
{
    /// <summary>Names the board.</summary>
    [JsonPropertyName("start")] public DateTime Start { get; init; }

    /// <summary>The place of its raid in the list of event raids.</summary>
    [JsonPropertyName("raid")] public int RaidId { get; init; }

    /// <summary>All points, also those that the server hasn't heard of.</summary>
    [JsonPropertyName("score")] public float Score { get; set; }

    [JsonPropertyName("paid")] public bool IsPaid { get; set; }
}
