/*
 * Answers arena requests from made-up data instead of a real server. Respond looks at the path of
 * the address and returns an object for the player's own standing, the opponents or a page of a
 * league, which Ranking builds. Ranking is also open to other rankings, which pass their own score
 * function.
 */
namespace Gallery;

/// <summary>The responses of a server to requests about the arena.</summary>
sealed record SampleArena
{
    const int Players = 100;

    static readonly string[] names =
    [
        "Perfectly Bob", "Velvet Crumb", "Old Toadstool", "Hasty Sock", "Burnt Dumpling", "Auntie Trouble", "<b>Bold</b> & brave",
        "WWWWWWWWWWWWWWW",
    ];

    public int League { get; init; } = 2;

    /// <summary>0 for a player who hasn't fought yet.</summary>
    public int Rank { get; init; } = 28;

    public int Tickets { get; init; } = 3;

    /// <summary>The result of a season that the player hasn't seen yet.</summary>
    public ArenaData.LeagueInfo? Finished { get; init; }

    /// <summary>
    /// Rank 1 gives a normalized rank of 1, rank 4 gives 1 - 3 / 21 = .857. The reward is that of
    /// the league just left, whatever the rank, and equal leagues mean neither promotion nor drop.
    /// </summary>
    public static ArenaData.LeagueInfo End(int rank, int from, int to) => new()
    {
        Rank = rank, Score = 284, TotalPlayers = 21, NormalizedRank = 1 - (rank - 1) / 21f,
        LastLeague = from, NextLeague = to, IsPromoted = to > from, IsDropped = to < from,
        Reward = ShippedConfiguration.Shared.Arena.Rewards.Leagues[from].EventRewards[2],
    };

    /// <returns>Null for unknown requests.</returns>
    public object? Respond(Uri request)
    {
        var route = request.AbsolutePath;
        // The segment after the first one is returned as the timestamp. Without a rank the league
        // is -1.
        if (route.EndsWith("/players/self", StringComparison.Ordinal) || route.StartsWith("/v2/", StringComparison.Ordinal))
            return new { eventTimestamp = route.Split('/')[2], league = Rank > 0 ? League : -1, rank = Rank, index = Math.Max(0, Rank - 1), score = ScoreOf(Rank) };
        if (route.EndsWith("/opponents", StringComparison.Ordinal))
            return new { opponents = Array.Empty<object>() };
        if (!route.Contains("/leagues/", StringComparison.Ordinal))
            return null;
        // The league is the fourth segment of the path and must be a number.
        var league = int.Parse(route.Split('/')[4]);
        // In other leagues the own rank is 0, which matches no entry, so the player is missing
        // there.
        return Ranking(request, league == League ? Rank : 0, ScoreOf, league);
    }

    /// <summary>A page of any ranking.</summary>
    public static object Ranking(Uri request, int ownRank, Func<int, double> scoreOf, int league = 0)
    {
        var query = System.Web.HttpUtility.ParseQueryString(request.Query);
        // Both parameters are required; parsing throws without them. Offset 90 with limit 20 gives
        // the last 10 entries, and an offset from 100 on gives none.
        var (from, count) = (int.Parse(query["offset"]!), int.Parse(query["limit"]!));
        return new
        {
            league, totalNumberOfEntries = Players,
            entries = Enumerable.Range(from, Math.Clamp(Players - from, 0, count)).Select(index => new
            {
                userID = index + 1 == ownRank ? SampleServer.Player : $"{index + 100}", score = scoreOf(index + 1), rank = index + 1, index,
                publicProfile = new { name = index + 1 == ownRank ? "Soggy Turnip" : names[index % names.Length], profilePicture = index * 3 % 40 },
            }),
        };
    }

    /// <summary>
    /// Falls with the rank: 509 for rank 1, 234 for rank 28, 103 for rank 100.
    /// </summary>
    static double ScoreOf(int rank) => rank < 1 ? 0 : Math.Round(510 / Math.Pow(rank, .2) - rank);
}
