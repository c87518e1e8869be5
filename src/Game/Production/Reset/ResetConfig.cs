using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What the great reset pays.</summary>
public sealed class ResetConfig
{
    [JsonPropertyName("soulsPerPerAvatarUpgrade")] public float SoulsPerAvatarUpgrade { get; init; }

    [JsonPropertyName("soulsPerRaidStage")] public float SoulsPerRaidStage { get; init; }

    /// <summary>In percent, for each stage of the furthest reset.</summary>
    [JsonPropertyName("goldBoostPerStage")] public float GoldBoostPerStage { get; init; }

    /// <summary>After how many resets the altar gets each of its looks.</summary>
    [JsonPropertyName("buildingStageProgression")] public IReadOnlyList<int> BuildingStageProgression { get; init; } = [];
}
