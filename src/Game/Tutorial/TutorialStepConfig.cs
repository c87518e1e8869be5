using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TutorialStepConfig
{
    [JsonPropertyName("index")] public TutorialStepIndex Index { get; init; } = TutorialStepIndex.Empty;

    /// <summary>What follows when this is done.</summary>
    [JsonPropertyName("nextIndex")] public TutorialStepIndex NextIndex { get; init; } = TutorialStepIndex.Empty;

    /// <summary>What is to be done: one of <see cref="TutorialSteps.Names"/>.</summary>
    [JsonPropertyName("stepClass")] public string StepClass { get; init; } = "";

    /// <summary>Where this holds there is nothing to ask for, and the next step follows at once.</summary>
    [JsonPropertyName("unless"), JsonConverter(typeof(JsonStringEnumConverter<TutorialCondition>))]
    public TutorialCondition Unless { get; init; }

    /// <summary>Whether the game saves itself at this step. After any other it doesn't, so that nobody comes back to half a lesson.</summary>
    [JsonPropertyName("shouldSave")] public bool ShouldSave { get; init; }

    /// <summary>With this step the newcomer is none any more.</summary>
    [JsonPropertyName("sendComplete")] public bool SendComplete { get; init; }

    [JsonPropertyName("requiredClicks")] public int RequiredClicks { get; init; } = 1;

    /// <summary>Whether the player's units survive everything while this is shown.</summary>
    [JsonPropertyName("minionsCannotDie")] public bool MinionsCannotDie { get; init; }

    [JsonPropertyName("enemyCannotDie")] public bool EnemyCannotDie { get; init; }

    /// <summary>A key of the texts. "{0}" in them is the number of clicks to go.</summary>
    [JsonPropertyName("speech")] public string? Speech { get; init; }

    [JsonPropertyName("hideCharacter")] public bool HideCharacter { get; init; }

    [JsonPropertyName("hideCircle")] public bool HideCircle { get; init; }

    [JsonPropertyName("reward")] public RewardConfig? Rewards { get; init; }

    /// <summary>Whether it comes by itself, when nobody else is talking, also to those who are no newcomers any more.</summary>
    [JsonPropertyName("optional")] public bool Optional { get; init; }
}
