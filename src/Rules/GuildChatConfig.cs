using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>How much one member may say. Whoever says more in the time span is silent for a while.</summary>
public sealed class GuildChatConfig(int observationTimeSpan, int maxMessages, int blockDuration)
{
    public GuildChatConfig() : this(10, 5, 30) { }

    [JsonPropertyName("spamObservationTimeSpanInSeconds")] public int SpamObservationTimeSpanInSeconds { get; init; } = observationTimeSpan;

    [JsonPropertyName("maxAllowedMessagesInObservationTimeframe")] public int MaxAllowedMessagesInObservationTimeframe { get; init; } = maxMessages;

    [JsonPropertyName("spamBlockDurationInSeconds")] public int SpamBlockDurationInSeconds { get; init; } = blockDuration;
}
