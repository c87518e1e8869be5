/*
 * Feeds the scrolling list from the leaderboard's paged requests.
 */
namespace Brindlefog;

/// <summary>The ranking of the running event, loaded in batches of 50.</summary>
public sealed class EventRaidLeaderboardScrollDataProvider(EventRaidLeaderboard leaderboard)
    : CachedBatchedDataProvider<LeaderboardEntryUI.VM>(batchSize: 50, cacheLifeTime: -1, pufferSize: 1)
{
    /// <summary>
    /// The total comes from a request of its own, for a single entry.
    /// </summary>
    protected override Task<int> getTotalElementCount() => leaderboard.GetTotalEntries();

    /// <summary>
    /// A failed request gives an empty batch, because LoadEntries then returns no entries.
    /// </summary>
    protected override async Task<IReadOnlyList<LeaderboardEntryUI.VM>> DownloadData(int startIndex, int amount) =>
        [.. (await leaderboard.LoadEntries(startIndex, amount)).Select(entry => new LeaderboardEntryUI.VM(entry, RewardView.VM.ScoreMultiplier))];

    protected override void OnDispose(LeaderboardEntryUI.VM element) => element.Dispose();
}
