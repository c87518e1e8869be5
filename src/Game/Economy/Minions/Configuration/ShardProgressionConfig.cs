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

/// <summary>With so many shards of a minion the player gets something. One list for all minions.</summary>
public sealed class ShardProgressionConfig(ShardProgressionType type, int requirement)
{
    [JsonPropertyName("type")] public ShardProgressionType Type { get; } = type;

    [JsonPropertyName("requirement")] public int Requirement { get; } = requirement;
}
