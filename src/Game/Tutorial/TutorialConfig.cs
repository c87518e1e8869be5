/*
 * Holds the tutorial's steps, an empty list if JSON lacks "steps".
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TutorialConfig
{
    [JsonPropertyName("steps")] public IReadOnlyList<TutorialStepConfig> Steps { get; init; } = [];
}
