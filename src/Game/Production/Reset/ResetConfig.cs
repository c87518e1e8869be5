using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ResetConfig
{
    /// <summary>The key is misspelled, but existing configurations depend on it.</summary>
    [JsonPropertyName("soulsPerPerAvatarUpgrade")] public float SoulsPerAvatarUpgrade { get; init; }

    [JsonPropertyName("soulsPerRaidStage")] public float SoulsPerRaidStage { get; init; }

    /// <summary>In percent, for each stage of <see cref="ResetData.MaxResetStage"/>.</summary>
    [JsonPropertyName("goldBoostPerStage")] public float GoldBoostPerStage { get; init; }

    /// <summary>Entry i is the number of resets from which on the altar has picture i.</summary>
    [JsonPropertyName("buildingStageProgression")] public IReadOnlyList<int> BuildingStageProgression { get; init; } = [];
}
