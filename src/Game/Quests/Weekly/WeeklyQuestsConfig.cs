using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A week with a quest, a week without, and so on.</summary>
public sealed class WeeklyQuestsConfig
{
    /// <summary>On which events begin, from Sunday (0) on.</summary>
    [JsonPropertyName("day")] public int StartDayOfWeek { get; init; }

    /// <summary>Seconds after midnight, UTC. Its key says something else since the first configuration.</summary>
    [JsonPropertyName("week")] public int StartTimeOfDay { get; init; } = 7200;

    /// <summary>An event takes so many days, and so does the pause after it.</summary>
    [JsonPropertyName("time")] public int TimeInDays { get; init; } = 7;

    /// <summary>They take turns.</summary>
    [JsonPropertyName("quests")] public IReadOnlyList<WeeklyQuestConfig> Quests { get; init; } = [];

    public int TimeInSeconds => TimeInDays * 86400;
}

public sealed class WeeklyQuestConfig
{
    [JsonPropertyName("type")] public WeeklyQuestType Type { get; init; }

    // Misspelt since the first configuration.
    [JsonPropertyName("pahses")] public IReadOnlyList<WeeklyQuestPhaseConfig> Phases { get; init; } = [];
}

/// <param name="amount">What this step asks for beyond the one before.</param>
/// <param name="rewardData">What it pays.</param>
public sealed class WeeklyQuestPhaseConfig(int amount, RewardConfig? rewardData)
{
    [JsonPropertyName("amount")] public int Amount { get; } = amount;

    [JsonPropertyName("reward")] public RewardConfig RewardData { get; } = rewardData ?? new();
}

/// <summary>The names are known to the configuration.</summary>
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
