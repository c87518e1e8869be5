using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A week with a quest, a week without, and so on.</summary>
public sealed class WeeklyQuestsConfig
{
    /// <summary>The weekday on which events begin; 0 is Sunday.</summary>
    [JsonPropertyName("day")] public int StartDayOfWeek { get; init; }

    /// <summary>Seconds after midnight (UTC). The key is wrong, but configurations have always used it.</summary>
    [JsonPropertyName("week")] public int StartTimeOfDay { get; init; } = 7200;

    /// <summary>Length of an event, and of the pause after it.</summary>
    [JsonPropertyName("time")] public int TimeInDays { get; init; } = 7;

    /// <summary>One for each event, in turn.</summary>
    [JsonPropertyName("quests")] public IReadOnlyList<WeeklyQuestConfig> Quests { get; init; } = [];

    public int TimeInSeconds => TimeInDays * 86400;
}

public sealed class WeeklyQuestConfig
{
    [JsonPropertyName("type")] public WeeklyQuestType Type { get; init; }

    // The key is misspelt, but configurations have always used it.
    [JsonPropertyName("pahses")] public IReadOnlyList<WeeklyQuestPhaseConfig> Phases { get; init; } = [];
}

/// <param name="amount">The amount for this step alone, without those before it.</param>
public sealed class WeeklyQuestPhaseConfig(int amount, RewardConfig? rewardData)
{
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("reward")] public RewardConfig RewardData { get; } = rewardData ?? new();
}

/// <summary>The configuration uses these names.</summary>
public enum WeeklyQuestType
{
    GET_AVATAR_SHARDS = 0,
    WIN_BATTLES = 1,
    TRAIN_AVATARS = 2,
    UPGRADE_BUILDINGS = 3,
    GET_ARTEFACTS = 4,
    KILL_MINIONS = 5,
    TAVERN_MISSIONS = 6,
    DEAL_DAMAGE = 7,
    NONE = 10000,
}
