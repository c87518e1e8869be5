using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Stat multipliers for each upgrade level, starting at level 0.</summary>
public sealed class AvatarProgressionConfig
{
    /// <summary>Minions refer to it with their <see cref="AvatarConfig.ProgressionId"/>.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("progression")] public IReadOnlyList<AvatarProgressionLevelConfig> Levels { get; init; } = [];

    public int MaxLevel => Levels.Count - 1;

    public AvatarProgressionLevelConfig this[int level] => Levels[level];
}
