using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>What guild quests are put together from.</summary>
public sealed class GuildQuestConfigFactoryConfig<TReward>
{
    /// <summary>Seconds until a new member takes part.</summary>
    [JsonPropertyName("newMemberTimeOut")] public long NewMemberQuestParticipationTimeOut { get; init; }

    [JsonPropertyName("tasksPerQuest")] public int TasksPerQuest { get; init; }

    /// <summary>Experience for the guild, before its improvement multiplies it.</summary>
    [JsonPropertyName("xpPerQuest")] public long XpPerQuest { get; init; }

    [JsonPropertyName("questGeneratorConfigs")] public List<QuestGeneratorConfig> QuestGeneratorConfigs { get; init; } = [];

    [JsonPropertyName("globalQuestRewardPool")] public List<TReward> GlobalQuestRewardPool { get; init; } = [];

    [JsonPropertyName("globalTaskRewardPool")] public List<TReward> GlobalRewardPool { get; init; } = [];

    [JsonPropertyName("globalTaskPool")] public List<StatisticBasedTaskConfig> GlobalTaskPool { get; init; } = [];

    /// <summary>What may be drawn up to a certain quest, by places in the pools.</summary>
    public sealed class QuestGeneratorConfig
    {
        [JsonPropertyName("maxQuestID")] public int MaxQuestID { get; init; }

        [JsonPropertyName("allowedQuestRewards")] public List<int> AllowedQuestRewards { get; init; } = [];

        [JsonPropertyName("allowedTasks")] public List<int> AllowedTasks { get; init; } = [];

        [JsonPropertyName("allowedTaskRewards")] public List<int> AllowedTaskRewards { get; init; } = [];
    }
}
