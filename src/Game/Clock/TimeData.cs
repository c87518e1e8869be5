/*
 * Stores when the game last ran, initially the record's creation time.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TimeData
{
    [JsonPropertyName("lastSeen")]
    public DateTime LastSeen { get; set; } = DateTime.UtcNow;
}
