/*
 * Shows three leaderboard groups side by side that differ only in their first and last rank.
 */
namespace Gallery;

sealed class RankGroups() : Entry("Elements")
{
    public override Node Create()
    {
        var groups = new Row(Metrics.Gap) { PinnedTo = Anchors.Center };
        // A single rank, a range of ranks, and a pair whose last rank, 0, is below its first.
        foreach (var (first, last) in new[] { (1, 1), (2, 10), (11, 0) })
        {
            var group = new EventRaidLeaderboardGroup();
            group.Setup(new(0, first, last, 7));
            groups.Add(group);
        }
        return new Node { PinnedTo = Anchors.Fill, Children = [new NightSky(), groups] };
    }
}
