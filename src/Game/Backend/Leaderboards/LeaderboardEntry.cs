/*
 * Holds one row of a leaderboard as read from JSON. LeaderboardResponse leaves out unreadable
 * rows, so a row's place in that list can differ from its Index.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class LeaderboardEntry
{
    [JsonPropertyName("userID")]
    public string UserId { get; private set; } = "";

    [JsonPropertyName("score")]
    public float Score { get; private set; }

    /// <summary>From 1.</summary>
    [JsonPropertyName("rank")]
    public int Rank { get; private set; }

    /// <summary>Position in the whole list, from 0.</summary>
    [JsonPropertyName("index")]
    public int Index { get; private set; }

    [JsonPropertyName("publicProfile")]
    public PublicProfileData PublicProfileData { get; private set; } = new();
}
