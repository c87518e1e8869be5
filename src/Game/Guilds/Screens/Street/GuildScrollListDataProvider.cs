namespace Brindlefog;

/// <summary>All guilds of the server, the most experienced one first.</summary>
/// <param name="showDetails">What the button of a row leads to.</param>
/// <param name="answered">Told with each count whether the server has answered.</param>
public sealed class GuildScrollListDataProvider(GuildService guilds, Action<Guild> showDetails, Action<bool> answered)
    : CachedBatchedDataProvider<GuildEntryUI.VM>(batchSize: 60, cacheLifeTime: -1, pufferSize: 1)
{
    protected override async Task<int> getTotalElementCount()
    {
        var isAnswered = await guilds.GetGuilds(0, 0) is not null;
        answered(isAnswered);
        return isAnswered ? guilds.TotalGuildCount : 0;
    }

    protected override async Task<IReadOnlyList<GuildEntryUI.VM>> DownloadData(int startIndex, int amount) =>
        [.. (await guilds.GetGuilds(startIndex, amount) ?? []).Select((guild, index) => new GuildEntryUI.VM(startIndex + index, guild, guilds, showDetails))];

    protected override void OnDispose(GuildEntryUI.VM element) => element.Dispose();
}
