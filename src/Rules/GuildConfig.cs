using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>
/// The numbers of the guilds. Game and server read the same section and must come to the same results. Only the game interprets
/// costs and rewards, so the server fills in plain JSON for both types.
/// </summary>
public sealed class GuildConfig<TCost, TReward> where TCost : new()
{
    [JsonPropertyName("creationCost")] public TCost CreationCost { get; init; } = new();

    /// <summary>The price of changing the emblem.</summary>
    [JsonPropertyName("editCost")] public TCost EditCost { get; init; } = new();

    /// <summary>Days without a login after which others may replace the admin.</summary>
    [JsonPropertyName("autoAssignAdmin_OldAdmin_MinInactiveDays")] public int AutoAssignAdmin_OldAdmin_MinInactiveDays { get; init; } = 14;

    /// <summary>A new admin must have logged in within this many days.</summary>
    [JsonPropertyName("autoAssignAdmin_NewAdmin_MaxInactiveDays")] public int AutoAssignAdmin_NewAdmin_MaxInactiveDays { get; init; } = 3;

    [JsonPropertyName("progressionConfig")] public GuildProgressionConfig ProgressionConfig { get; init; } = new();

    [JsonPropertyName("emblems")] public GuildEmblemSettings Emblems { get; init; } = new();

    [JsonPropertyName("chatConfig")] public GuildChatConfig ChatConfig { get; init; } = new();

    [JsonPropertyName("questsConfig")] public GuildQuestConfigFactoryConfig<TReward> QuestsConfig { get; init; } = new();

    [JsonPropertyName("bossConfig")] public GuildBossConfig? Boss { get; init; }

    /// <summary>Whether others may replace the admin.</summary>
    public bool IsInactive(DateTime lastLogin, DateTime now) => (now - lastLogin).TotalDays >= AutoAssignAdmin_OldAdmin_MinInactiveDays;
}
