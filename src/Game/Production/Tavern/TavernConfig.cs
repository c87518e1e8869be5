using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The missions that the tavern's board offers.</summary>
public sealed class TavernConfig
{
    [JsonPropertyName("missions")] public IReadOnlyList<TavernMissionConfig> Missions { get; init; } = [];

    /// <summary>In the order of their places on the board.</summary>
    [JsonPropertyName("difficulties")] public IReadOnlyList<MissionDifficultyConfig> Difficulties { get; init; } = [];

    /// <summary>Texts for missions that have none of their own.</summary>
    [JsonPropertyName("flavours")] public IReadOnlyList<MissionFlavourConfig> Flavours { get; init; } = [];

    /// <summary>New notes come after so many seconds.</summary>
    [JsonPropertyName("interval")] public double Interval { get; init; }

    /// <summary>New notes at once, in diamonds.</summary>
    [JsonPropertyName("rerollCost")] public int RerollCosts { get; init; }
}

public enum MissionDifficulty
{
    Easy,
    Medium,
    Hard,
}

public sealed class TavernMissionConfig
{
    /// <summary>Saves refer to it.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>One chair for each.</summary>
    [JsonPropertyName("requirements")] public IReadOnlyList<MissionRequirement> Requirements { get; init; } = [];

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("title")] public string? Title { get; init; }

    /// <summary>A key of the texts.</summary>
    [JsonPropertyName("description")] public string? Description { get; init; }

    /// <summary>The first stage of the main raid at which it is offered, counted from 0.</summary>
    [JsonPropertyName("from")] public int From { get; init; }

    /// <summary>The last one.</summary>
    [JsonPropertyName("to")] public int To { get; init; }

    [JsonPropertyName("rewardFactor")] public float RewardFactor { get; init; } = 1;

    [JsonPropertyName("difficulty")] public MissionDifficulty Difficulty { get; init; }

    public bool IsOfferedAt(int stage) => From <= stage && stage <= To;
}

public sealed class MissionDifficultyConfig
{
    [JsonPropertyName("difficulty")] public MissionDifficulty Difficulty { get; init; }

    /// <summary>In seconds.</summary>
    [JsonPropertyName("duration")] public long Duration { get; init; }

    [JsonPropertyName("fixedRewardType")] public Currency FixedRewardType { get; init; }

    [JsonPropertyName("fixedRewardAmount")] public int FixedRewardAmount { get; init; }

    [JsonPropertyName("additionalRewardType")] public Currency AdditionalRewardType { get; init; }

    [JsonPropertyName("additionalRewardAmount")] public int AdditionalRewardAmount { get; init; }

    /// <summary>Of the additional reward; and that whoever must be of a faction must also be of a type.</summary>
    [JsonPropertyName("additionalChance")] public float AdditionalChance { get; init; }

    /// <summary>So many places on the board.</summary>
    [JsonPropertyName("available")] public int Available { get; init; }

    /// <summary>Done at once, in diamonds.</summary>
    [JsonPropertyName("finishCost")] public int FinishCost { get; init; }
}

public sealed class MissionFlavourConfig
{
    [JsonPropertyName("title")] public string Title { get; init; } = "";

    [JsonPropertyName("description")] public string Description { get; init; } = "";
}

/// <summary>Who may take a chair. None is anybody; All, only in the configuration, is one drawn for each mission.</summary>
public readonly record struct MissionRequirement(
    [property: JsonPropertyName("type")] AvatarType Type, [property: JsonPropertyName("faction")] AvatarFaction Faction)
{
    public bool IsMetBy(IAvatarFilter minion) =>
        (Type == AvatarType.None || Type == minion.Type) && (Faction == AvatarFaction.None || Faction == minion.Faction);
}
