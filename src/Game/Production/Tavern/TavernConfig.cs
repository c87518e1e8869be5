using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class TavernConfig
{
    [JsonPropertyName("missions")] public IReadOnlyList<TavernMissionConfig> Missions { get; init; } = [];

    /// <summary>In the order of their places on the board.</summary>
    [JsonPropertyName("difficulties")] public IReadOnlyList<MissionDifficultyConfig> Difficulties { get; init; } = [];

    /// <summary>Texts for missions that have none of their own.</summary>
    [JsonPropertyName("flavours")] public IReadOnlyList<MissionFlavourConfig> Flavours { get; init; } = [];

    /// <summary>Seconds from one set of missions to the next. With 0, unstarted missions are only replaced for diamonds.</summary>
    [JsonPropertyName("interval")] public double Interval { get; init; }

    /// <summary>In diamonds.</summary>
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
    /// <summary>Saves refer to this id.</summary>
    [JsonPropertyName("id")] public int Id { get; init; }

    /// <summary>One for each minion that the mission needs.</summary>
    [JsonPropertyName("requirements")] public IReadOnlyList<MissionRequirement> Requirements { get; init; } = [];

    /// <summary>A localization key. If it is empty, the mission gets the title of a random flavour.</summary>
    [JsonPropertyName("title")] public string? Title { get; init; }

    /// <summary>A localization key. If it is empty, the mission gets the description of a random flavour.</summary>
    [JsonPropertyName("description")] public string? Description { get; init; }

    /// <summary>The first stage of the main raid at which it is offered, from 0.</summary>
    [JsonPropertyName("from")] public int From { get; init; }

    /// <summary>The last stage at which it is offered.</summary>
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

    /// <summary>The probability of the additional reward, and of asking for a type in addition to a faction.</summary>
    [JsonPropertyName("additionalChance")] public float AdditionalChance { get; init; }

    /// <summary>The number of places on the board.</summary>
    [JsonPropertyName("available")] public int Available { get; init; }

    /// <summary>The price to finish a mission at once, in diamonds.</summary>
    [JsonPropertyName("finishCost")] public int FinishCost { get; init; }
}

public sealed class MissionFlavourConfig
{
    /// <summary>A localization key.</summary>
    [JsonPropertyName("title")] public string Title { get; init; } = "";

    /// <summary>A localization key.</summary>
    [JsonPropertyName("description")] public string Description { get; init; } = "";
}

/// <summary>
/// What a minion must be for a slot. None allows any minion. All only occurs in the configuration, and stands for a random type or
/// faction.
/// </summary>
public readonly record struct MissionRequirement(
    [property: JsonPropertyName("type")] AvatarType Type, [property: JsonPropertyName("faction")] AvatarFaction Faction)
{
    public bool IsMetBy(IAvatarFilter minion) =>
        (Type == AvatarType.None || Type == minion.Type) && (Faction == AvatarFaction.None || Faction == minion.Faction);
}
