using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What a day's list is drawn from, and what it pays.</summary>
public sealed class DailyQuestsConfig
{
    /// <summary>Seconds after midnight, UTC, at which a day of quests begins.</summary>
    [JsonPropertyName("startTimeOfDay")] public int StartTimeOfDay { get; init; }

    /// <summary>Nobody's first day is shorter, in seconds.</summary>
    [JsonPropertyName("minStartDayDuration")] public int MinimumStartDayDuration { get; init; }

    /// <summary>The list of the very first day.</summary>
    [JsonPropertyName("starterQuests")] public IReadOnlyList<DailyQuestConfig> StarterDailyQuests { get; init; } = [];

    /// <summary>On every later list, in front.</summary>
    [JsonPropertyName("guaranteedDailyQuests")] public IReadOnlyList<DailyQuestConfig> GuaranteedDailyQuests { get; init; } = [];

    [JsonPropertyName("questPool")] public IReadOnlyList<DailyQuestConfig> DailyQuestPool { get; init; } = [];

    [JsonPropertyName("rewardConfigs")] public DailyQuestsRewardConfig RewardConfig { get; init; } = new();

    /// <summary>One for each day of the week, from Sunday on.</summary>
    [JsonPropertyName("themeDays")] public IReadOnlyList<DailyQuestTag> ThemeDays { get; init; } = [];
}

[Flags]
public enum DailyQuestTag
{
    None = 0,
    Battle = 1,
    Collect = 2,
    Grind = 4,
    Minion = 8,
    Usage = 16,
    All = 31,
}

public sealed class DailyQuestConfig
{
    [JsonPropertyName("id")] public string Id { get; init; } = "";

    /// <summary>What is counted.</summary>
    [JsonPropertyName("targetStatistic")] public StatisticType TargetStatistic { get; init; }

    [JsonPropertyName("goal")] public int Goal { get; init; }

    /// <summary>Only for those who have come so far on the main raid; 0 also for the first week.</summary>
    [JsonPropertyName("requiredMaxMainRaidLevel")] public int RequiredMaxMainRaidLevel { get; init; }

    [JsonPropertyName("additionalParams")] public IReadOnlyList<int> AdditionalParams { get; init; } = [];

    /// <summary>On whose days it comes. One without any comes on every day.</summary>
    [JsonPropertyName("tags")] public DailyQuestTag Tags { get; init; }

    public bool Fits(DailyQuestTag theme) => (Tags & theme) is var common && (common == Tags || common == theme);
}

public sealed class DailyQuestsRewardConfig
{
    /// <summary>By the quest's place on the list.</summary>
    [JsonPropertyName("questRewards")] public List<RewardConfig> QuestRewards { get; init; } = [];

    /// <summary>For a whole list, by how many days in a row there was one.</summary>
    [JsonPropertyName("completedRewards")] public List<RewardConfig> CompletionRewards { get; init; } = [];

    /// <summary>The same in somebody's first week.</summary>
    [JsonPropertyName("starterCompletedRewards")] public List<RewardConfig> StarterCompletionRewards { get; init; } = [];
}
