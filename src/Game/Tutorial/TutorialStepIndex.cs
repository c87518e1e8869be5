using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The numbers of a lesson and of a step in it. Lessons are saved and completed as a whole.</summary>
public sealed record TutorialStepIndex(
    [property: JsonPropertyName("step")] int Step,
    [property: JsonPropertyName("subStep")] int SubStep)
{
    /// <summary>No next step.</summary>
    public static TutorialStepIndex Empty { get; } = new(-1, -1);

    [JsonIgnore] public bool IsEmpty => this == Empty;

    public override string ToString() => $"Index {Step} - {SubStep}";
}
