namespace Brindlefog;

/// <summary>The ranking of one league in one season, loaded in batches of 50.</summary>
public sealed class ArenaLeaderboardScrollDataProvider(Arena arena)
    : CachedBatchedDataProvider<LeaderboardEntryUI.VM>(batchSize: 50, cacheLifeTime: -1, pufferSize: 1)
{
    DateTime season = arena.CurrentEventTime;
    int league;

    /// <summary>Also true if the server doesn't answer.</summary>
    public bool IsEmpty { get; private set; }

    /// <summary>Selects the ranking. Clears the cache if it changes.</summary>
    public void Switch(DateTime toSeason, int toLeague)
    {
        if ((season, league) == (toSeason, toLeague))
            return;
        (season, league) = (toSeason, toLeague);
        ClearCache();
    }

    protected override async Task<int> getTotalElementCount()
    {
        var count = await arena.GetTotalNumberOfEntriesForLeague(season, league);
        IsEmpty = count == 0;
        return count;
    }

    protected override async Task<IReadOnlyList<LeaderboardEntryUI.VM>> DownloadData(int startIndex, int amount) =>
        [.. (await arena.LoadLeaderboardEntries(season, league, startIndex, amount)).Select(entry => new LeaderboardEntryUI.VM(entry, ArenaUI.VM.ScoreMultiplier))];

    protected override void OnDispose(LeaderboardEntryUI.VM element) => element.Dispose();
}
