using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// What the game remembers of the arena. The season whose points are counted here is the one in which the player was last active,
/// see <see cref="PublicGameData.LastActiveArenaSeason"/>.
/// </summary>
public sealed class ArenaData
{
    /// <summary>The stretch of time for which the player has got tickets.</summary>
    [JsonPropertyName("lastTicket")] public int LastTicket { get; set; }

    [JsonPropertyName("ticket")] public FightTicket.Data Ticket { get; private set; } = new();

    /// <summary>How a season ended; waits for the player to look at it.</summary>
    [JsonPropertyName("leagueFinishInfo")] public LeagueInfo? LeagueFinishInfo { get; set; }

    /// <summary>All points of the season, also those that the server hasn't heard of.</summary>
    [JsonPropertyName("score")] public float Score { get; set; }

    /// <summary>Points for a season in which it isn't settled yet in which league the player stands.</summary>
    [JsonPropertyName("waitingScore")] public float WaitingScore { get; set; }

    /// <summary>The last one whose end has brought something.</summary>
    [JsonPropertyName("paidSeason")] public int PaidSeason { get; set; }

    public sealed record LeagueInfo
    {
        /// <summary>None for a rank that wins nothing.</summary>
        [JsonPropertyName("reward")] public RankedEventReward? Reward { get; init; }

        [JsonPropertyName("rank")] public int Rank { get; init; }

        [JsonPropertyName("score")] public int Score { get; init; }

        [JsonPropertyName("totalPlayers")] public int TotalPlayers { get; init; }

        /// <summary>1 for the first, towards 0 for the last.</summary>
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
