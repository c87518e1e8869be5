using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class RaidConfig
{
    /// <summary>Saves refer to the raid by this id. The main raid's id must never change.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A localization key.</summary>
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    [JsonPropertyName("stages")] public IReadOnlyList<RaidStageConfig> Stages { get; init; } = [];

    /// <summary>The prizes of an event raid, starting with the first ranks.</summary>
    [JsonPropertyName("rewards")] public IReadOnlyList<RankedEventReward> Rewards { get; init; } = [];
}
