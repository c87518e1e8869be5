using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Where a step stands: lessons have numbers, and are saved and done as a whole.</summary>
public sealed record TutorialStepIndex(
    [property: JsonPropertyName("step")] int Step,
    [property: JsonPropertyName("subStep")] int SubStep)
{
    /// <summary>Nothing follows.</summary>
    public static TutorialStepIndex Empty { get; } = new(-1, -1);

    [JsonIgnore] public bool IsEmpty => this == Empty;

    public override string ToString() => $"Index {Step} - {SubStep}";
}
