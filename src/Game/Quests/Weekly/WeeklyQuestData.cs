using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class WeeklyQuestData
{
    /// <summary>When the latest event began, which may still be running, in unix seconds; less than 0 before the first.</summary>
    [JsonPropertyName("last")] public double LastEventStart { get; set; } = -1;

    /// <summary>Index of the latest event's quest.</summary>
    [JsonPropertyName("lastIdx")] public int LastEventIndex { get; set => field = Math.Max(0, value); }

    /// <summary>Whether events begin on the configured weekday. The first one begins on the day when the player starts the game.</summary>
    [JsonPropertyName("started")] public bool FollowsSchedule { get; set; }

    [JsonPropertyName("curr")] public int AmountCollected { get; set; }

    /// <summary>The steps whose reward was taken.</summary>
    [JsonPropertyName("rewards")] public List<int> CollectedRewards { get; set; } = [];
}
