using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>How often a member may fight the boss: each fight takes a ticket, and at each interval they are refilled.</summary>
public sealed class GuildBossConfig
{
    [JsonPropertyName("tis")] public int TicketIntervalSeconds { get; init; }

    [JsonPropertyName("max")] public int MaxTickets { get; init; }
}
