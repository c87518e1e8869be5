using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TutorialData
{
    /// <summary>The lesson with which the next start continues, from its beginning. Negative for none.</summary>
    [JsonPropertyName("step")] public int Step { get; set; }

    /// <summary>The completed lessons.</summary>
    [JsonPropertyName("stepsCompleted")] public List<int> StepsCompleted { get; private set; } = [];

    [JsonPropertyName("isComplete")] public bool IsComplete { get; set; }
}
