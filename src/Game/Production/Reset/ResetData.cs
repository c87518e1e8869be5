using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ResetData
{
    /// <summary>The highest stage at which the player ever started over.</summary>
    [JsonPropertyName("maxResetStage")] public int MaxResetStage { get; set; }

    [JsonPropertyName("lastResetStage")] public int LastResetStage { get; set; }

    [JsonPropertyName("resetCounter")] public int ResetCounter { get; set; }
}
