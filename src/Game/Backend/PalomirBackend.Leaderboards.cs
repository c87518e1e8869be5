namespace Brindlefog;

/// <summary>
/// Leaderboards of event raids (challenge) and arena seasons (ranked, in leagues). A leaderboard is named after the UTC time at which its
/// period starts. Scores are sent as new totals.
/// </summary>
public sealed partial class PalomirBackend
{
    public Task<LeaderboardResponse> GetLeaderboard(DateTime timeStamp, int offset = 0, int limit = 100) =>
        client.Get<LeaderboardResponse>($"/challenge-leaderboards/{timeStamp}?offset={offset}&limit={limit}");

    /// <summary>Rank 0 if the player has no score.</summary>
    public Task<OwnLeaderboardEntryResponse> GetOwnLeaderboardEntry(DateTime timeStamp) =>
        client.Get<OwnLeaderboardEntryResponse>($"/challenge-leaderboards/{timeStamp}/players/self");

    public Task<SecureResponse> UpdateOwnLeaderboardScore(DateTime timeStamp, float score) =>
        client.Post<SecureResponse>($"/challenge-leaderboards/{timeStamp}/players/self/score", new UpdateOwnLeaderboardScoreRequest(score));

    public Task<RankedLeaderboardResponse> GetRankedLeaderboard(DateTime timeStamp, int league = 0, int offset = 0, int limit = 100) =>
        client.Get<RankedLeaderboardResponse>($"/ranked-leaderboards/{timeStamp}/leagues/{league}?offset={offset}&limit={limit}");

    public Task<RankedLeaderboardOpponentsResponse> GetRankedLeaderboardOpponents(DateTime timeStamp, int league = 0, int size = 5) =>
        client.Get<RankedLeaderboardOpponentsResponse>($"/ranked-leaderboards/{timeStamp}/leagues/{league}/players/self/opponents?size={size}");

    /// <summary>League -1 if the player hasn't played this season.</summary>
    public Task<RankedLeaderboardEntryResponse> GetOwnRankedLeaderboardEntry(DateTime timeStamp) =>
        client.Get<RankedLeaderboardEntryResponse>($"/ranked-leaderboards/{timeStamp}/players/self");

    public Task<RankedLeaderboardEntryResponse> GetLatestRankedLeaderboardEntryForUser(string userId) =>
        client.Get<RankedLeaderboardEntryResponse>($"/v2/ranked-leaderboards/latest/players/{userId}");

    public Task<SecureResponse> UpdateOwnRankedLeaderboardScore(DateTime timeStamp, int league, float score) =>
        client.Post<SecureResponse>($"/ranked-leaderboards/{timeStamp}/leagues/{league}/players/self/score", new UpdateOwnLeaderboardScoreRequest(score));
}
