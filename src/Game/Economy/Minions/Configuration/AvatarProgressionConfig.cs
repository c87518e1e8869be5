using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>How the stats of a minion grow: an entry of multipliers for each upgrade level, from level 0 on.</summary>
public sealed class AvatarProgressionConfig
{
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("progression")] public IReadOnlyList<AvatarProgressionLevelConfig> Levels { get; init; } = [];

    public int MaxLevel => Levels.Count - 1;

    public AvatarProgressionLevelConfig this[int index] => Levels[index];
}
