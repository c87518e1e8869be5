using System.Text.Json.Serialization;

namespace Brindlefog;

public class LeaderboardResponse : BaseResponse
{
    /// <summary>The name of the leaderboard, which is the start of its period.</summary>
    [JsonPropertyName("eventTimestamp")]
    public string? EventTimestamp { get; private set; }

    [JsonPropertyName("totalNumberOfEntries")]
    public int TotalNumberOfEntries { get; private set; }

    [JsonPropertyName("entries")]
    [JsonConverter(typeof(LenientListConverter<LeaderboardEntry>))]
    public IReadOnlyList<LeaderboardEntry> Entries { get; private set; } = [];
}

public sealed class RankedLeaderboardResponse : LeaderboardResponse
{
    [JsonPropertyName("league")]
    public int League { get; private set; }
}

/// <summary>The score of one player. Despite its name this can be another player.</summary>
public class OwnLeaderboardEntryResponse : BaseResponse
{
    /// <summary>The name of the leaderboard; empty if the latest one was requested and there is none.</summary>
    [JsonPropertyName("eventTimestamp")]
    public string? EventTimestamp { get; private set; }

    [JsonPropertyName("score")]
    public float Score { get; private set; }

    /// <summary>From 1; 0 for a player without a score.</summary>
    [JsonPropertyName("rank")]
    public int Rank { get; private set; }

    [JsonPropertyName("index")]
    public int Index { get; private set; }
}

public sealed class RankedLeaderboardEntryResponse : OwnLeaderboardEntryResponse
{
    /// <summary>From 0; -1 for a player without a score.</summary>
    [JsonPropertyName("league")]
    public int League { get; private set; }
}

public sealed class RankedLeaderboardOpponentsResponse : BaseResponse
{
    [JsonPropertyName("opponents")]
    [JsonConverter(typeof(LenientListConverter<OpponentEntry>))]
    public IReadOnlyList<OpponentEntry> Opponents { get; private set; } = [];
}
