using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

public class StatisticBasedTaskConfig
{
    /// <summary>A name from the game's StatisticType.</summary>
    [JsonPropertyName("trackedStatistic")] public string TrackedStatistic { get; init; } = "";

    /// <summary>
    /// With 0, a task is finished before anybody contributes, since GuildQuestTask compares with
    /// &gt;=.
    /// </summary>
    [JsonPropertyName("requiredAmount")] public int RequiredAmount { get; init; }
}
