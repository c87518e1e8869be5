using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// The saved state of the arena. <see cref="Score"/> belongs to the season <see cref="PublicGameData.LastActiveArenaSeason"/>.
/// </summary>
public sealed class ArenaData
{
    /// <summary>The number of the interval in which the tickets were last refilled.</summary>
    [JsonPropertyName("lastTicket")] public int LastTicket { get; set; }

    [JsonPropertyName("ticket")] public FightTicket.Data Ticket { get; private set; } = new();

    /// <summary>The result of a season, until the player has seen it.</summary>
    [JsonPropertyName("leagueFinishInfo")] public LeagueInfo? LeagueFinishInfo { get; set; }

    /// <summary>All points of the season, including those that the server hasn't received.</summary>
    [JsonPropertyName("score")] public float Score { get; set; }

    /// <summary>Points for a new season, until the player's league in it is known.</summary>
    [JsonPropertyName("waitingScore")] public float WaitingScore { get; set; }

    /// <summary>The last season whose result was paid.</summary>
    [JsonPropertyName("paidSeason")] public int PaidSeason { get; set; }

    public sealed record LeagueInfo
    {
        /// <summary>Null if the rank wins nothing.</summary>
        [JsonPropertyName("reward")] public RankedEventReward? Reward { get; init; }

        [JsonPropertyName("rank")] public int Rank { get; init; }

        [JsonPropertyName("score")] public int Score { get; init; }

        [JsonPropertyName("totalPlayers")] public int TotalPlayers { get; init; }

        /// <summary>1 for the first rank, towards 0 for the last.</summary>
        [JsonPropertyName("normalizedRank")] public float NormalizedRank { get; init; }

        [JsonPropertyName("lastLeague")] public int LastLeague { get; init; }

        [JsonPropertyName("nextLeague")] public int NextLeague { get; init; }

        [JsonPropertyName("seasonId")] public long SeasonId { get; init; }

        [JsonPropertyName("isPromoted")] public bool IsPromoted { get; init; }

        [JsonPropertyName("isDropped")] public bool IsDropped { get; init; }

        public override string ToString() =>
            $"LeagueFinishInfo : Rank {Rank} Score {Score} TotalPlayers {TotalPlayers} lastLeague {LastLeague} nextLeague {NextLeague} "
            + $"seasonId {SeasonId} IsP {IsPromoted} IsD {IsDropped} RewardRank {Reward?.Rank}";
    }
}
