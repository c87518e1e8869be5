using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ArenaConfig
{
    /// <summary>The length of a season in seconds.</summary>
    [JsonPropertyName("eventInterval")] public int EventInterval { get; private set; }

    /// <summary>Not used: the arena always requests five opponents.</summary>
    [JsonPropertyName("maxOpponents")] public int MaxOpponents { get; private set; }

    /// <summary>Seconds.</summary>
    [JsonPropertyName("fightDuration")] public int FightDuration { get; private set; }

    [JsonPropertyName("maxTickets")] public int MaxTickets { get; private set; }

    /// <summary>Seconds between two refills of the tickets.</summary>
    [JsonPropertyName("ticketInterval")] public int TicketInterval { get; private set; }

    /// <summary>Multiplies the trophies of a fight if the player watches an advertisement.</summary>
    [JsonPropertyName("adMulti")] public float AdMulti { get; private set; }

    /// <summary>The fraction of the trophies that the player gets for a defeat.</summary>
    [JsonPropertyName("defeatMulti")] public float DefeatMulti { get; private set; }

    /// <summary>The key is misspelled, but existing configurations depend on it.</summary>
    [JsonPropertyName("scoreGainVicotry")] public int ScoreGainVictory { get; private set; }

    [JsonPropertyName("scoreGainDefeat")] public int ScoreGainDefeat { get; private set; }

    /// <summary>The fraction of a league that is promoted at the end of a season; the same fraction is relegated.</summary>
    [JsonPropertyName("upDownPercentage")] public float UpDownPercentage { get; private set; }

    [JsonPropertyName("rewards")] public ArenaRewards Rewards { get; private set; } = new();

    [JsonPropertyName("isEnabled")] public bool IsEnabled { get; private set; }

    public sealed class ArenaRewards
    {
        /// <summary>Starts with the lowest league.</summary>
        [JsonPropertyName("leagues")] public IReadOnlyList<LeagueRewards> Leagues { get; private set; } = [];
    }

    public sealed class LeagueRewards
    {
        /// <summary>Prizes at the end of the season, starting with the first ranks.</summary>
        [JsonPropertyName("eventRewards")] public IReadOnlyList<RankedEventReward> EventRewards { get; private set; } = [];

        [JsonPropertyName("matchReward")] public MatchReward MatchRewards { get; private set; } = new();
    }

    /// <summary>The reward for one victory.</summary>
    public sealed class MatchReward
    {
        [JsonPropertyName("reward")] public RewardConfig RewardConfig { get; private set; } = new();
    }
}
