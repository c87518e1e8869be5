using System.Text.Json.Serialization;

namespace Brindlefog.Guilds;

/// <summary>The pools from which guild quests are generated.</summary>
public sealed class GuildQuestConfigFactoryConfig<TReward>
{
    /// <summary>Seconds before a new member can contribute.</summary>
    [JsonPropertyName("newMemberTimeOut")] public long NewMemberQuestParticipationTimeOut { get; init; }

    [JsonPropertyName("tasksPerQuest")] public int TasksPerQuest { get; init; }

    /// <summary>Guild experience, before <see cref="GuildImprovements.QuestRewards"/> multiplies it.</summary>
    [JsonPropertyName("xpPerQuest")] public long XpPerQuest { get; init; }

    [JsonPropertyName("questGeneratorConfigs")] public List<QuestGeneratorConfig> QuestGeneratorConfigs { get; init; } = [];

    [JsonPropertyName("globalQuestRewardPool")] public List<TReward> GlobalQuestRewardPool { get; init; } = [];

    [JsonPropertyName("globalTaskRewardPool")] public List<TReward> GlobalRewardPool { get; init; } = [];

    [JsonPropertyName("globalTaskPool")] public List<StatisticBasedTaskConfig> GlobalTaskPool { get; init; } = [];

    /// <summary>What can appear in quests up to <see cref="MaxQuestID"/>, as indices into the pools.</summary>
    public sealed class QuestGeneratorConfig
    {
        [JsonPropertyName("maxQuestID")] public int MaxQuestID { get; init; }

        [JsonPropertyName("allowedQuestRewards")] public List<int> AllowedQuestRewards { get; init; } = [];

        [JsonPropertyName("allowedTasks")] public List<int> AllowedTasks { get; init; } = [];

        [JsonPropertyName("allowedTaskRewards")] public List<int> AllowedTaskRewards { get; init; } = [];
    }
}
