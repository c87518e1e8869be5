using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Which hints the player has switched off, and which one comes next.</summary>
public sealed class HintsData
{
    [JsonPropertyName("hints")] public List<HintData> Hints { get; init; } = [];

    /// <summary>The number of hints shown so far, despite its name.</summary>
    [JsonPropertyName("lastShownId")] public int LastShownId { get; set; }
}

public sealed class HintData
{
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("dontShowAgain")] public bool DontShowAgain { get; set; }
}
