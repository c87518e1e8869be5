using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Milestones that were told already, and count once for each player.</summary>
public sealed class TrackingSaveData
{
    /// <summary>The highest league that was told; 0 for none.</summary>
    [JsonPropertyName("ligaTracked")] public int LeagueTracked { get; set; }

    [JsonPropertyName("joinedGuild")] public bool JoinedGuild { get; set; }

    [JsonPropertyName("guildMissionParticipated")] public bool GuildMissionParticipated { get; set; }

    [JsonPropertyName("donatedToGuild")] public bool DonatedToGuild { get; set; }

    [JsonPropertyName("usedGuildChat")] public bool UsedGuildChat { get; set; }
}
