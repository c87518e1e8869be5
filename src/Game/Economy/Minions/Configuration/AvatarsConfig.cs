/*
 * Gathers the minion configuration under one JSON object. A key that is absent from the JSON keeps
 * its initial value, an empty list or a default object, so readers don't meet null for it.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class AvatarsConfig
{
    /// <summary>One entry for each minion and evolution level.</summary>
    [JsonPropertyName("avatars")] public IReadOnlyList<AvatarConfig> Avatars { get; init; } = [];

    /// <summary>
    /// Minions refer to these by Id, not by position in the list.
    /// </summary>
    [JsonPropertyName("progressions")] public IReadOnlyList<AvatarProgressionConfig> Progressions { get; init; } = [];

    [JsonPropertyName("shardRequirements")] public IReadOnlyList<ShardProgressionConfig> ShardRequirements { get; init; } = [];

    [JsonPropertyName("costs")] public AvatarCostConfig Costs { get; init; } = new();

    [JsonPropertyName("abilityCosts")] public IReadOnlyList<AbilityCostConfig> AbilityCosts { get; init; } = [];

    [JsonPropertyName("specialization")] public SpecializationConfig Specialization { get; init; } = new();
}
