using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>One-time milestones that were already sent.</summary>
public sealed class TrackingSaveData
{
    /// <summary>The highest league that was sent, or 0.</summary>
    [JsonPropertyName("ligaTracked")] public int LeagueTracked { get; set; }

    [JsonPropertyName("joinedGuild")] public bool JoinedGuild { get; set; }

    [JsonPropertyName("guildMissionParticipated")] public bool GuildMissionParticipated { get; set; }

    [JsonPropertyName("donatedToGuild")] public bool DonatedToGuild { get; set; }

    [JsonPropertyName("usedGuildChat")] public bool UsedGuildChat { get; set; }
}
