using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The main raid, the event raids in the order in which they rotate, and the settings for all of them.</summary>
public sealed class RaidsConfig
{
    [JsonPropertyName("mainRaid")] public RaidConfig MainRaid { get; init; } = new();

    [JsonPropertyName("eventRaids")] public IReadOnlyList<RaidConfig> EventRaids { get; init; } = [];

    [JsonPropertyName("battleSettings")] public GeneralRaidsConfig GeneralConfig { get; init; } = new();
}
