using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Advice for players who lose.</summary>
public sealed class HintsConfig
{
    [JsonPropertyName("hints")] public IReadOnlyList<HintConfig> Hints { get; init; } = [];

    /// <summary>Every so many lost fights something is shown.</summary>
    [JsonPropertyName("interval")] public int Interval { get; init; } = 1;

    /// <summary>How likely that is a hint, up to 1; otherwise it is an offer of the shop.</summary>
    [JsonPropertyName("chance")] public float Chance { get; init; }
}

public sealed class HintConfig
{
    /// <summary>Saves know by it which hints a player has had enough of.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("title")] public string Title { get; init; } = "";

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>Which of the slates in content/art/hint goes with it.</summary>
    [JsonPropertyName("spriteId")] public int SpriteId { get; init; }
}
