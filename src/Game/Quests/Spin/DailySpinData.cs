using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>All times are unix seconds.</summary>
public sealed class DailySpinData
{
    [JsonPropertyName("nextFreeSpinTime")] public double NextFreeSpinTime { get; set; }

    [JsonPropertyName("nextAddTime")] public double NextAdTime { get; set; }

    /// <summary>Number of advertisements left until the next pause.</summary>
    [JsonPropertyName("numberOfWatchableAds")] public int NumberOfWatchableAds { get; set; } = 1;

    /// <summary>In total.</summary>
    [JsonPropertyName("spinsUsed")] public int SpinsUsed { get; set; }
}
