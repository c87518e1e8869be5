using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>All times are unix seconds.</summary>
public sealed class DailyQuestsData
{
    /// <summary>Less than 0 before the first day.</summary>
    [JsonPropertyName("currentDayEndTime")] public double CurrentDayEndTime { get; set; } = -1;

    /// <summary>Days in a row before today, from 0 to 6.</summary>
    [JsonPropertyName("rewardTier")] public int CompletionRewardTier { get; set; }

    /// <summary>Midnight of the last day on which the reward for the list was taken.</summary>
    [JsonPropertyName("lastCollectedDay")] public double LastCompletionRewardCollectedDay { get; set; }

    /// <summary><see cref="CompletionRewardTier"/> on the last rewarded day. Null before the first one, and in older saves.</summary>
    [JsonPropertyName("lastCollectedTier")] public int? LastCollectedTier { get; set; }

    [JsonPropertyName("activeQuests")] public List<DailyQuestData> ActiveQuests { get; set; } = [];

    /// <summary>A copy of the rewards, so that a new configuration doesn't change today's list.</summary>
    [JsonPropertyName("activeRewards")] public DailyQuestsRewardConfig? ActiveQuestReward { get; set; }

    /// <summary>One for each quest, and the last one for the whole list.</summary>
    [JsonPropertyName("rewardsTaken")] public List<bool> RewardsTaken { get; set; } = [];

    /// <summary>When the player started. The first week is counted from here.</summary>
    [JsonPropertyName("createdAt")] public double CreatedAt { get; set; }
}

public sealed class DailyQuestData
{
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    [JsonPropertyName("dailyQuest")] public StatisticType Statistic { get; init; }

    [JsonPropertyName("progress")] public int Progress { get; set; }

    [JsonPropertyName("goal")] public int Goal { get; init; }

    /// <summary>Not used, but part of saved games.</summary>
    [JsonPropertyName("additionalParameters")] public IReadOnlyList<int> AdditionalParameters { get; init; } = [];

    /// <summary>When the goal was reached. Less than 0 before.</summary>
    [JsonPropertyName("completedTime")] public double CompletedTime { get; set; } = -1;
}
