using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>Times are unix seconds.</summary>
public sealed class DailyQuestsData
{
    /// <summary>Less than 0 before the very first day.</summary>
    [JsonPropertyName("currentDayEndTime")] public double CurrentDayEndTime { get; set; } = -1;

    /// <summary>Days in a row with a whole list before today, from 0 to 6.</summary>
    [JsonPropertyName("rewardTier")] public int CompletionRewardTier { get; set; }

    /// <summary>Midnight of the last day whose whole list was rewarded.</summary>
    [JsonPropertyName("lastCollectedDay")] public double LastCompletionRewardCollectedDay { get; set; }

    /// <summary>Days in a row before that one.</summary>
    [JsonPropertyName("lastCollectedTier")] public int? LastCollectedTier { get; set; }

    [JsonPropertyName("activeQuests")] public List<DailyQuestData> ActiveQuests { get; set; } = [];

    /// <summary>What today's list promised, whatever the configuration says meanwhile.</summary>
    [JsonPropertyName("activeRewards")] public DailyQuestsRewardConfig? ActiveQuestReward { get; set; }

    /// <summary>One for each quest, and the last for the whole list.</summary>
    [JsonPropertyName("rewardsTaken")] public List<bool> RewardsTaken { get; set; } = [];

    /// <summary>When the player first came. The first week counts from here.</summary>
    [JsonPropertyName("createdAt")] public double CreatedAt { get; set; }
}

public sealed class DailyQuestData
{
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    /// <summary>What is counted.</summary>
    [JsonPropertyName("dailyQuest")] public StatisticType Statistic { get; init; }

    [JsonPropertyName("progress")] public int Progress { get; set; }

    [JsonPropertyName("goal")] public int Goal { get; init; }

    [JsonPropertyName("additionalParameters")] public IReadOnlyList<int> AdditionalParameters { get; init; } = [];

    /// <summary>When the goal was reached; less than 0 before.</summary>
    [JsonPropertyName("completedTime")] public double CompletedTime { get; set; } = -1;
}
