using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>How often members may fight the boss.</summary>
public sealed class GuildBossConfig
{
    [JsonPropertyName("tis")] public int TicketIntervalSeconds { get; init; }

    [JsonPropertyName("max")] public int MaxTickets { get; init; }
}
