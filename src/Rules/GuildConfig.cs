using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>
/// All numbers of the guilds. Game and server read the same section and come to the same results. What a price or a reward is
/// made of only matters to the game, so each side fills in a type that it knows.
/// </summary>
public sealed class GuildConfig<TCost, TReward> where TCost : new()
{
    /// <summary>Paid by whoever founds a guild.</summary>
    [JsonPropertyName("creationCost")] public TCost CreationCost { get; init; } = new();

    /// <summary>Paid by the admin for another emblem.</summary>
    [JsonPropertyName("editCost")] public TCost EditCost { get; init; } = new();

    /// <summary>So many days without a login, and others may take the admin's place.</summary>
    [JsonPropertyName("autoAssignAdmin_OldAdmin_MinInactiveDays")] public int AutoAssignAdmin_OldAdmin_MinInactiveDays { get; init; } = 14;

    /// <summary>Whoever takes it has logged in within so many days.</summary>
    [JsonPropertyName("autoAssignAdmin_NewAdmin_MaxInactiveDays")] public int AutoAssignAdmin_NewAdmin_MaxInactiveDays { get; init; } = 3;

    [JsonPropertyName("progressionConfig")] public GuildProgressionConfig ProgressionConfig { get; init; } = new();

    /// <summary>What their emblems are made of.</summary>
    [JsonPropertyName("emblems")] public GuildEmblemSettings Emblems { get; init; } = new();

    [JsonPropertyName("chatConfig")] public GuildChatConfig ChatConfig { get; init; } = new();

    [JsonPropertyName("questsConfig")] public GuildQuestConfigFactoryConfig<TReward> QuestsConfig { get; init; } = new();

    [JsonPropertyName("bossConfig")] public GuildBossConfig? Boss { get; init; }

    /// <summary>Whether others may take the admin's place.</summary>
    public bool IsTooLongAway(DateTime lastLogin, DateTime now) => (now - lastLogin).TotalDays >= AutoAssignAdmin_OldAdmin_MinInactiveDays;
}
