using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TavernData
{
    /// <summary>Not used, but part of saved games.</summary>
    [JsonPropertyName("configId")] public int ConfigId { get; set; }

    /// <summary>One for each place on the board.</summary>
    [JsonPropertyName("missions")] public List<TavernMissionData> Missions { get; private set; } = [];

    /// <summary>The start of the current period, in UTC.</summary>
    [JsonPropertyName("startDate")] public DateTime StartDate { get; set; }

    /// <summary>The player hasn't looked at them yet.</summary>
    [JsonPropertyName("hasNewMissions")] public bool HasNewMissions { get; set; }
}

public sealed class TavernMissionData
{
    [JsonPropertyName("id")] public string Id { get; init; } = $"{Guid.NewGuid()}";

    /// <summary>The id of the mission's template, a <see cref="TavernMissionConfig"/>.</summary>
    [JsonPropertyName("configId")] public int ConfigId { get; init; }

    /// <summary>The place on the board, from 0.</summary>
    [JsonPropertyName("slot")] public int Slot { get; init; }

    /// <summary>UTC.</summary>
    [JsonPropertyName("startDate")] public DateTime StartDate { get; set; }

    [JsonPropertyName("isStarted")] public bool IsStarted { get; set; }

    [JsonPropertyName("isClaimed")] public bool IsClaimed { get; set; }

    /// <summary>The time is over, or the player has paid to finish earlier.</summary>
    [JsonPropertyName("isFinished")] public bool IsFinished { get; set; }

    [JsonPropertyName("requirements")] public IReadOnlyList<MissionRequirementSlotData> Requirements { get; init; } = [];

    [JsonPropertyName("reward")] public IReadOnlyList<RewardCurrencyConfig> Rewards { get; init; } = [];

    /// <summary>A localization key.</summary>
    [JsonPropertyName("title")] public string Title { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";
}

public sealed class MissionRequirementSlotData
{
    [JsonPropertyName("requirement")] public MissionRequirement Requirement { get; init; }

    /// <summary>Null while the slot is free.</summary>
    [JsonPropertyName("avatarId")] public string? AvatarId { get; set; }
}
