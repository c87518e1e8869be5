using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What other players see of a player's game.</summary>
public sealed class PublicGameData
{
    /// <summary>Positions of the arena squad.</summary>
    [JsonPropertyName("placement")]
    public AvatarGroupData ArenaGroup { get; init; } = new();

    /// <summary>The minions of the arena squad.</summary>
    [JsonPropertyName("minions")]
    public List<AvatarData> ArenaMinions { get; init; } = [];

    /// <summary>The arena season in which the player last scored, or 0.</summary>
    [JsonPropertyName("lastActiveSeason")]
    public int LastActiveArenaSeason { get; set; }

    /// <summary>A total for each <see cref="StatisticType"/>. Null before the first is counted.</summary>
    [JsonPropertyName("stats")]
    [JsonConverter(typeof(LenientStatisticsConverter))]
    long[]? Stats { get; set; }

    public bool HasValidArenaSquad => ArenaMinions.Count > 0;

    /// <summary>Adds to the total since the player's first day.</summary>
    public void TrackStatistic(StatisticType stat, int amount) =>
        (Stats ??= new long[Enum<StatisticType>.Values.Count])[(int)stat] += amount;

    public long GetTrackedStatisticValue(StatisticType stat) => Stats?[(int)stat] ?? 0;
}
