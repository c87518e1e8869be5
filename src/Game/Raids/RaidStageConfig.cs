using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RaidStageConfig
{
    /// <summary>The number that players see, starting at 1.</summary>
    [JsonPropertyName("level")] public int Level { get; init; }

    [JsonPropertyName("background")] public Backgrounds Background { get; init; }

    [JsonPropertyName("avatars")] public RaidStageAvatarConfig Avatars { get; init; } = new();

    [JsonPropertyName("artefact")] public RaidStageArtefactConfig Artefact { get; init; } = new();

    [JsonPropertyName("rewards")] public RaidStageRewardConfig Rewards { get; init; } = new();
}

/// <summary>The reward for a victory.</summary>
public sealed class RaidStageRewardConfig
{
    [JsonPropertyName("currency")] public CurrencyData Currency { get; init; } = new();

    [JsonPropertyName("shards")] public ShardPackConfig? ShardPack { get; init; }

    /// <summary>Points for the ranking of an event raid. Displayed multiplied by ten.</summary>
    [JsonPropertyName("score")] public int Score { get; init; }
}

/// <summary>Artefact bonuses for all enemies of the stage, in percent.</summary>
public sealed class RaidStageArtefactConfig
{
    [JsonPropertyName("health")] public int Health { get; init; }

    [JsonPropertyName("speed")] public int Speed { get; init; }

    [JsonPropertyName("attack")] public int Attack { get; init; }

    [JsonPropertyName("special")] public int Special { get; init; }
}
