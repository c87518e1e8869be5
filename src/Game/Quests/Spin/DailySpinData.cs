using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class DailySpinData
{
    /// <summary>Unix seconds, as all times here.</summary>
    [JsonPropertyName("nextFreeSpinTime")] public double NextFreeSpinTime { get; set; }

    [JsonPropertyName("nextAddTime")] public double NextAdTime { get; set; }

    /// <summary>Before the advertisements rest again.</summary>
    [JsonPropertyName("numberOfWatchableAds")] public int NumberOfWatchableAds { get; set; } = 1;

    /// <summary>Since the game began.</summary>
    [JsonPropertyName("spinsUsed")] public int SpinsUsed { get; set; }
}
