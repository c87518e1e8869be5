using System.Text.Json.Serialization;

namespace Brindlefog;

public enum ShardProgressionType
{
    Recruitable = 0,
    Evolution = 1,
    Artefact = 2,
    /// <summary>A second copy of the minion.</summary>
    Avatar = 3,
}

/// <summary>The number of shards that unlocks something. The same for all minions.</summary>
public sealed class ShardProgressionConfig(ShardProgressionType type, int requirement)
{
    [JsonPropertyName("type")] public ShardProgressionType Type { get; } = type;

    [JsonPropertyName("requirement")] public int Requirement { get; } = requirement;
}
