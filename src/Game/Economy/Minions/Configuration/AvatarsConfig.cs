using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>All minions and what it takes to raise them.</summary>
public sealed class AvatarsConfig
{
    /// <summary>An entry for each minion at each evolution step.</summary>
    [JsonPropertyName("avatars")] public IReadOnlyList<AvatarConfig> Avatars { get; init; } = [];

    [JsonPropertyName("progressions")] public IReadOnlyList<AvatarProgressionConfig> Progressions { get; init; } = [];

    [JsonPropertyName("shardRequirements")] public IReadOnlyList<ShardProgressionConfig> ShardRequirements { get; init; } = [];

    [JsonPropertyName("costs")] public AvatarCostConfig Costs { get; init; } = new();

    [JsonPropertyName("abilityCosts")] public IReadOnlyList<AbilityCostConfig> AbilityCosts { get; init; } = [];

    [JsonPropertyName("specialization")] public SpecializationConfig Specialization { get; init; } = new();
}
