namespace Brindlefog;

/// <summary>Loads the list of all guilds, those with the most XP first.</summary>
/// <param name="showDetails">Opens the details of a guild.</param>
/// <param name="answered">Called after each request for the number of guilds, with whether the server has answered.</param>
public sealed class GuildScrollListDataProvider(GuildService guilds, Action<Guild> showDetails, Action<bool> answered)
    : CachedBatchedDataProvider<GuildEntryUI.VM>(batchSize: 60, cacheLifeTime: -1, pufferSize: 1)
{
    protected override async Task<int> getTotalElementCount()
    {
        // Every response has the number of guilds, even one without entries.
        var isAnswered = await guilds.GetGuilds(offset: 0, limit: 0) is not null;
        answered(isAnswered);
        return isAnswered ? guilds.TotalGuildCount : 0;
    }

    protected override async Task<IReadOnlyList<GuildEntryUI.VM>> DownloadData(int startIndex, int amount) =>
        [.. (await guilds.GetGuilds(startIndex, amount) ?? []).Select((guild, index) => new GuildEntryUI.VM(startIndex + index, guild, guilds, showDetails))];

    protected override void OnDispose(GuildEntryUI.VM element) => element.Dispose();
}
