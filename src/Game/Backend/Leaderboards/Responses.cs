using System.Text.Json.Serialization;

namespace Brindlefog;

public class LeaderboardResponse : BaseResponse
{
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

public class OwnLeaderboardEntryResponse : BaseResponse
{
    [JsonPropertyName("eventTimestamp")]
    public string? EventTimestamp { get; private set; }

    [JsonPropertyName("score")]
    public float Score { get; private set; }

    [JsonPropertyName("rank")]
    public int Rank { get; private set; }

    [JsonPropertyName("index")]
    public int Index { get; private set; }
}

public sealed class RankedLeaderboardEntryResponse : OwnLeaderboardEntryResponse
{
    [JsonPropertyName("league")]
    public int League { get; private set; }
}

public sealed class RankedLeaderboardOpponentsResponse : BaseResponse
{
    [JsonPropertyName("opponents")]
    [JsonConverter(typeof(LenientListConverter<OpponentEntry>))]
    public IReadOnlyList<OpponentEntry> Opponents { get; private set; } = [];
}
