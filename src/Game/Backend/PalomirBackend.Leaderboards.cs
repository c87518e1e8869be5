namespace Brindlefog;

/// <summary>
/// Leaderboards of event raids (challenge) and arena seasons (ranked, in leagues). A leaderboard is named after the UTC time at which its
/// period starts. Scores are sent as new totals.
/// </summary>
public sealed partial class PalomirBackend
{
    public Task<LeaderboardResponse> GetLeaderboard(DateTime periodStart, int offset = 0, int limit = 100) =>
        client.Get<LeaderboardResponse>($"/challenge-leaderboards/{periodStart}?offset={offset}&limit={limit}");

    /// <summary>Rank 0 if the player has no score.</summary>
    public Task<OwnLeaderboardEntryResponse> GetOwnLeaderboardEntry(DateTime periodStart) =>
        client.Get<OwnLeaderboardEntryResponse>($"/challenge-leaderboards/{periodStart}/players/self");

    public Task<SecureResponse> UpdateOwnLeaderboardScore(DateTime periodStart, float score) =>
        client.Post<SecureResponse>($"/challenge-leaderboards/{periodStart}/players/self/score", new UpdateOwnLeaderboardScoreRequest(score));

    public Task<RankedLeaderboardResponse> GetRankedLeaderboard(DateTime periodStart, int league = 0, int offset = 0, int limit = 100) =>
        client.Get<RankedLeaderboardResponse>($"/ranked-leaderboards/{periodStart}/leagues/{league}?offset={offset}&limit={limit}");

    public Task<RankedLeaderboardOpponentsResponse> GetRankedLeaderboardOpponents(DateTime periodStart, int league = 0, int size = 5) =>
        client.Get<RankedLeaderboardOpponentsResponse>($"/ranked-leaderboards/{periodStart}/leagues/{league}/players/self/opponents?size={size}");

    /// <summary>League -1 if the player has no score in this season.</summary>
    public Task<RankedLeaderboardEntryResponse> GetOwnRankedLeaderboardEntry(DateTime periodStart) =>
        client.Get<RankedLeaderboardEntryResponse>($"/ranked-leaderboards/{periodStart}/players/self");

    public Task<RankedLeaderboardEntryResponse> GetLatestRankedLeaderboardEntryForUser(string userId) =>
        client.Get<RankedLeaderboardEntryResponse>($"/v2/ranked-leaderboards/latest/players/{userId}");

    public Task<SecureResponse> UpdateOwnRankedLeaderboardScore(DateTime periodStart, int league, float score) =>
        client.Post<SecureResponse>($"/ranked-leaderboards/{periodStart}/leagues/{league}/players/self/score", new UpdateOwnLeaderboardScoreRequest(score));
}
