using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class WeeklyQuestData
{
    /// <summary>When the last event began, in unix seconds; less than 0 before the first.</summary>
    [JsonPropertyName("last")] public double LastEventActive { get; set; } = -1;

    /// <summary>Which quest it had.</summary>
    [JsonPropertyName("lastIdx")] public int LastEventIndex { get; set => field = Math.Max(0, value); }

    /// <summary>The first event begins with the game, all others on their day of the week.</summary>
    [JsonPropertyName("started")] public bool HasRealLoopStarted { get; set; }

    [JsonPropertyName("curr")] public int AmountCollected { get; set; }

    /// <summary>The steps whose reward was taken.</summary>
    [JsonPropertyName("rewards")] public List<int> RewardCollected { get; set; } = [];
}
