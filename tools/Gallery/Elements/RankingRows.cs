/*
 * Stacks leaderboard rows for five invented players, then one with the flag set that the others
 * leave false, and one without an entry.
 */
namespace Gallery;

sealed class RankingRows() : Entry("Elements")
{
    /// <summary>
    /// The fifth name is long and contains markup, to show how a row copes with both.
    /// </summary>
    static readonly (string Name, int Rank, float Score, int Picture)[] players =
    [
        ("Granny Thunder", 1, 9843, 5), ("Soggy Turnip", 2, 9120, 27), ("Lord Crumb", 3, 8806, 4), ("Mildred", 4, 7195, 1),
        ("Captain Sock <b>the Loud</b> of Upper Puddle", 5, 7011, 14),
    ];

    public override Node Create()
    {
        var rows = new Column(8) { PinnedTo = Anchors.Center, Width = 820 };
        // Ranks count from 1 and the position passed next to them from 0, so rank 1 goes with 0.
        foreach (var (name, rank, score, picture) in players)
            rows.Add(CreateRow(new(score, rank, rank - 1, new() { Name = name, ProfilePicture = picture }, false, name)));
        rows.Add(CreateRow(new(487, 37, 36, new() { Name = "Grimble", ProfilePicture = 0 }, true, "")));
        rows.Add(CreateRow(null));
        return rows;
    }

    /// <summary>
    /// The entry may be null; the row is then set up with the score multiplier alone.
    /// </summary>
    static LeaderboardEntryUI CreateRow(EventRaidLeaderboard.Entry? entry)
    {
        var row = new LeaderboardEntryUI();
        row.Setup(new(entry, RewardView.VM.ScoreMultiplier));
        return row;
    }
}
