using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TutorialData
{
    /// <summary>The lesson with which the next start goes on, from its beginning; negative for none.</summary>
    [JsonPropertyName("step")] public int Step { get; set; }

    /// <summary>The lessons that lie behind the player.</summary>
    [JsonPropertyName("stepsCompleted")] public List<int> StepsCompleted { get; private set; } = [];

    /// <summary>Whether the player is no newcomer any more.</summary>
    [JsonPropertyName("isComplete")] public bool IsComplete { get; set; }
}
