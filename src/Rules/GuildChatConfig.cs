using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The spam limit for each member of a guild.</summary>
public sealed class GuildChatConfig(int observationTimeSpan, int maxMessages, int blockDuration)
{
    public GuildChatConfig() : this(observationTimeSpan: 10, maxMessages: 5, blockDuration: 30) { }

    [JsonPropertyName("spamObservationTimeSpanInSeconds")] public int SpamObservationTimeSpanInSeconds { get; init; } = observationTimeSpan;

    /// <summary>How many messages a member can have sent within the observation time and still send one more.</summary>
    [JsonPropertyName("maxAllowedMessagesInObservationTimeframe")] public int MaxAllowedMessagesInObservationTimeframe { get; init; } = maxMessages;

    [JsonPropertyName("spamBlockDurationInSeconds")] public int SpamBlockDurationInSeconds { get; init; } = blockDuration;
}
