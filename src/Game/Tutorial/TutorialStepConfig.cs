using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TutorialStepConfig
{
    [JsonPropertyName("index")] public TutorialStepIndex Index { get; init; } = TutorialStepIndex.Empty;

    [JsonPropertyName("nextIndex")] public TutorialStepIndex NextIndex { get; init; } = TutorialStepIndex.Empty;

    /// <summary>One of <see cref="TutorialSteps.Names"/>.</summary>
    [JsonPropertyName("stepClass")] public string StepClass { get; init; } = "";

    /// <summary>If this is already true, the step is skipped.</summary>
    [JsonPropertyName("unless"), JsonConverter(typeof(JsonStringEnumConverter<TutorialCondition>))]
    public TutorialCondition Unless { get; init; }

    /// <summary>Whether the game is saved at this step. Other steps don't save, so that no player returns to half a lesson.</summary>
    [JsonPropertyName("shouldSave")] public bool ShouldSave { get; init; }

    /// <summary>Whether this step completes the tutorial.</summary>
    [JsonPropertyName("sendComplete")] public bool SendComplete { get; init; }

    [JsonPropertyName("requiredClicks")] public int RequiredClicks { get; init; } = 1;

    /// <summary>Whether the player's units survive everything during this step.</summary>
    [JsonPropertyName("minionsCannotDie")] public bool MinionsCannotDie { get; init; }

    [JsonPropertyName("enemyCannotDie")] public bool EnemyCannotDie { get; init; }

    /// <summary>Localization key. "{0}" in the text is the number of remaining clicks.</summary>
    [JsonPropertyName("speech")] public string? Speech { get; init; }

    [JsonPropertyName("hideCharacter")] public bool HideCharacter { get; init; }

    [JsonPropertyName("hideCircle")] public bool HideCircle { get; init; }

    [JsonPropertyName("reward")] public RewardConfig? Rewards { get; init; }

    /// <summary>Whether the step starts by itself when no other one is shown, even after the tutorial is complete.</summary>
    [JsonPropertyName("optional")] public bool Optional { get; init; }
}
