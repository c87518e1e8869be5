using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Hints for players who lose.</summary>
public sealed class HintsConfig
{
    [JsonPropertyName("hints")] public IReadOnlyList<HintConfig> Hints { get; init; } = [];

    /// <summary>The number of defeats until a hint or an offer is shown.</summary>
    [JsonPropertyName("interval")] public int Interval { get; init; } = 1;

    /// <summary>The probability of a hint, from 0 to 1. Otherwise an offer of the shop is shown.</summary>
    [JsonPropertyName("chance")] public float Chance { get; init; }
}

public sealed class HintConfig
{
    /// <summary>Saves refer to the hint by this id, so it must not change.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>A localization key.</summary>
    [JsonPropertyName("title")] public string Title { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";

    /// <summary>The number of the picture in content/art/hint.</summary>
    [JsonPropertyName("spriteId")] public int SpriteId { get; init; }
}
