using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The quests from which a day's list is drawn, and their rewards.</summary>
public sealed class DailyQuestsConfig
{
    /// <summary>Seconds after midnight (UTC) at which each day begins.</summary>
    [JsonPropertyName("startTimeOfDay")] public int StartTimeOfDay { get; init; }

    /// <summary>Minimum length of a player's first day in seconds.</summary>
    [JsonPropertyName("minStartDayDuration")] public int MinimumStartDayDuration { get; init; }

    /// <summary>The list of the first day.</summary>
    [JsonPropertyName("starterQuests")] public IReadOnlyList<DailyQuestConfig> StarterDailyQuests { get; init; } = [];

    /// <summary>The first quests of every later list.</summary>
    [JsonPropertyName("guaranteedDailyQuests")] public IReadOnlyList<DailyQuestConfig> GuaranteedDailyQuests { get; init; } = [];

    [JsonPropertyName("questPool")] public IReadOnlyList<DailyQuestConfig> DailyQuestPool { get; init; } = [];

    [JsonPropertyName("rewardConfigs")] public DailyQuestsRewardConfig RewardConfig { get; init; } = new();

    /// <summary>One for each weekday, starting on Sunday.</summary>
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

    [JsonPropertyName("targetStatistic")] public StatisticType TargetStatistic { get; init; }

    [JsonPropertyName("goal")] public int Goal { get; init; }

    /// <summary>
    /// Drawn only for players who have reached this stage of the main raid. In the first week only quests with 0 are drawn.
    /// </summary>
    [JsonPropertyName("requiredMaxMainRaidLevel")] public int RequiredMaxMainRaidLevel { get; init; }

    /// <summary>Not used, but part of the configuration and of saved games.</summary>
    [JsonPropertyName("additionalParams")] public IReadOnlyList<int> AdditionalParams { get; init; } = [];

    /// <summary>The theme days on which it is preferred. None fits every day.</summary>
    [JsonPropertyName("tags")] public DailyQuestTag Tags { get; init; }

    public bool Fits(DailyQuestTag theme) => theme.HasFlag(Tags) || Tags.HasFlag(theme);
}

public sealed class DailyQuestsRewardConfig
{
    /// <summary>In the order of the quests.</summary>
    [JsonPropertyName("questRewards")] public List<RewardConfig> QuestRewards { get; init; } = [];

    /// <summary>Rewards for a whole list, one for each day in a row.</summary>
    [JsonPropertyName("completedRewards")] public List<RewardConfig> CompletionRewards { get; init; } = [];

    /// <summary>Rewards for a whole list in the player's first week.</summary>
    [JsonPropertyName("starterCompletedRewards")] public List<RewardConfig> StarterCompletionRewards { get; init; } = [];
}
