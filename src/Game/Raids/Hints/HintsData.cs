using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Which hints the player doesn't want to see again, and whose turn it is.</summary>
public sealed class HintsData
{
    [JsonPropertyName("hints")] public List<HintData> Hints { get; init; } = [];

    /// <summary>How many were ever shown.</summary>
    [JsonPropertyName("lastShownId")] public int LastShownId { get; set; }
}

public sealed class HintData
{
    [JsonPropertyName("id")] public int Id { get; init; }

    [JsonPropertyName("dontShowAgain")] public bool DontShowAgain { get; set; }
}
