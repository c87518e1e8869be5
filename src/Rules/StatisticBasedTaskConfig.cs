using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

public class StatisticBasedTaskConfig
{
    /// <summary>Spelled as in the game's list of statistics.</summary>
    [JsonPropertyName("trackedStatistic")] public string TrackedStatistic { get; init; } = "";

    [JsonPropertyName("requiredAmount")] public int RequiredAmount { get; init; }
}
