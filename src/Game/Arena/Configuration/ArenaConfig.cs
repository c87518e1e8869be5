using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The rules and prizes of the arena.</summary>
public sealed class ArenaConfig
{
    /// <summary>How long a season is, in seconds.</summary>
    [JsonPropertyName("eventInterval")] public int EventInterval { get; private set; }

    [JsonPropertyName("maxOpponents")] public int MaxOpponents { get; private set; }

    /// <summary>In seconds.</summary>
    [JsonPropertyName("fightDuration")] public int FightDuration { get; private set; }

    [JsonPropertyName("maxTickets")] public int MaxTickets { get; private set; }

    /// <summary>After so many seconds all tickets are there again.</summary>
    [JsonPropertyName("ticketInterval")] public int TicketInterval { get; private set; }

    [JsonPropertyName("adMulti")] public float AdMulti { get; private set; }

    [JsonPropertyName("defeatMulti")] public float DefeatMulti { get; private set; }

    /// <summary>The key has always been spelled like this; configurations depend on it.</summary>
    [JsonPropertyName("scoreGainVicotry")] public int ScoreGainVictory { get; private set; }

    [JsonPropertyName("scoreGainDefeat")] public int ScoreGainDefeat { get; private set; }

    /// <summary>So large a part of a league climbs at the end of a season, and as many drop.</summary>
    [JsonPropertyName("upDownPercentage")] public float UpDownPercentage { get; private set; }

    [JsonPropertyName("rewards")] public ArenaRewards Rewards { get; private set; } = new();

    [JsonPropertyName("isEnabled")] public bool IsEnabled { get; private set; }

    public sealed class ArenaRewards
    {
        /// <summary>The lowest league first.</summary>
        [JsonPropertyName("leagues")] public IReadOnlyList<LeagueRewards> Leagues { get; private set; } = [];
    }

    public sealed class LeagueRewards
    {
        /// <summary>For the end of the season, the first ranks first.</summary>
        [JsonPropertyName("eventRewards")] public IReadOnlyList<RankedEventReward> EventRewards { get; private set; } = [];

        [JsonPropertyName("matchReward")] public MatchReward MatchRewards { get; private set; } = new();
    }

    /// <summary>What a won fight pays.</summary>
    public sealed class MatchReward
    {
        [JsonPropertyName("reward")] public RewardConfig RewardConfig { get; private set; } = new();
    }
}
