/*
 * Fills a league with generated players by writing straight into the server's database, then times
 * requests of one real player against it. A first server run registers that player and opens the
 * season with a fight; it has ended before the database is touched. Then the league is filled
 * twice, with scores of 0 and with scores up to 900, and a fresh server on the same folder is
 * measured each time. Start returns true only if both measurements keep to the limit.
 */
using System.Diagnostics;
using Brindlefog.Server;

namespace ServerLoad;

/// <summary>
/// Measures the requests about an arena league with very many players: first at the start of a season, when nobody has any points, then in
/// the middle of it. One of the players fights and looks at the ranking again and again.
/// </summary>
static class RankingRun
{
    const int Rounds = 1000;
    /// <summary>
    /// Rounds at the beginning whose times are dropped, so that the slow first requests of a new
    /// process don't count.
    /// </summary>
    const int WarmUp = 50;
    /// <summary>Milliseconds in which 99 of 100 requests must be answered.</summary>
    const double Limit = 20;
    const string Profile = """{"name":"Somebody With a Name","profilePicture":3,"profileFrame":1,"socialProfilePictureURL":"","facebookID":""}""";

    /// <summary>
    /// The fixed seed gives the same sequence of scores in each run with the same number of
    /// players.
    /// </summary>
    static readonly Random random = new(1);

    public static async Task<bool> Start(int players)
    {
        var folder = DataFolder.CreateTemporary().Path;
        using var http = new HttpClient();
        Player player;
        string season;
        using (var server = await ServerProcess.Start(folder))
        {
            player = new Player(http, server.Address);
            await player.Register();
            await player.LogIn();
            // Seasons last a week, and are counted from the release of the game.
            var release = new DateTimeOffset(2022, 1, 1, 0, 0, 0, TimeSpan.Zero);
            // Rounds down to the start of the current week: 10.5 days after the release, the floor
            // of 1.5 is 1, so the season began on day 7.
            season = Leaderboard.NameOf(release.AddDays(7 * Math.Floor((DateTimeOffset.UtcNow - release).TotalDays / 7)));
            // Must come before CreatePlayers, which attaches its entries to the newest ranked
            // board in the database.
            await Fight(player, season, 0);
        }
        var isFastEnough = true;
        foreach (var maxScore in (int[])[0, 900])
        {
            await CreatePlayers(folder, players, maxScore);
            using var server = await ServerProcess.Start(folder);
            player.Address = server.Address;
            await player.LogIn();
            Console.WriteLine(maxScore == 0 ? $"{players} players without a point:" : $"{players} players with up to {maxScore} points:");
            // The operator &= doesn't short-circuit, so the second league is measured and printed
            // even if the first was too slow.
            isFastEnough &= await Measure(player, season, maxScore / 3);
        }
        return isFastEnough;
    }

    static async Task<bool> Measure(Player player, string season, int points)
    {
        var league = $"/ranked-leaderboards/{season}/leagues/0";
        var times = new Dictionary<string, List<double>>();
        for (var round = 0; round < Rounds + WarmUp; round++)
        {
            // The score rises by one per fight, so it grows from points to points + 104 over the
            // 1050 rounds. Five of the 105 fights fall into the warm-up, which leaves 100 times,
            // against 1000 for the other requests.
            if (round % 10 == 0)
                await MeasureRequest("a fight", () => Fight(player, season, points + (round / 10)));
            var own = await MeasureRequest("own place", () => player.Get($"/ranked-leaderboards/{season}/players/self"));
            // Puts the player in the middle of a page of 50. An index of 300 gives offset 275;
            // near the top, such as index 10, the offset stays at 0.
            await MeasureRequest("the page around it", () => player.Get($"{league}?offset={Math.Max(0, own.Body.GetProperty("index").GetInt32() - 25)}&limit=50"));
            await MeasureRequest("the top", () => player.Get($"{league}?offset=0&limit=50"));
            // Starts 1000 places behind the player, so index 300 gives offset 1300.
            await MeasureRequest("the last", () => player.Get($"{league}?offset={own.Body.GetProperty("index").GetInt32() + 1000}&limit=50"));
            await MeasureRequest("opponents", () => player.Get($"{league}/players/self/opponents?size=5"));

            async Task<Reply> MeasureRequest(string name, Func<Task<Reply>> send)
            {
                var start = Stopwatch.GetTimestamp();
                var reply = await send();
                // One failed request ends the whole run, because times of error responses would
                // distort the result.
                if (reply.Status != 200)
                    throw new InvalidOperationException(reply.Text);
                if (round >= WarmUp)
                    (times.TryGetValue(name, out var known) ? known : times[name] = []).Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                return reply;
            }
        }
        foreach (var (name, sorted) in times)
        {
            sorted.Sort();
            Console.WriteLine($"  {name}: half within {sorted[sorted.Count / 2]:0.0} ms, "
                + $"99 of 100 within {GetPercentile99(sorted):0.0} ms, all within {sorted[^1]:0.0} ms");
        }
        // Each kind of request must keep to the limit by itself; a fast one can't make up for a
        // slow one.
        return times.Values.All(sorted => GetPercentile99(sorted) <= Limit);
    }

    /// <summary>
    /// Needs a list that is sorted and not empty. Of 100 times it takes index 98, the second
    /// slowest; of 1000, index 989.
    /// </summary>
    static double GetPercentile99(List<double> sorted) => sorted[(int)(0.99 * (sorted.Count - 1))];

    static Task<Reply> Fight(Player player, string season, int score) =>
        player.Post($"/ranked-leaderboards/{season}/leagues/0/players/self/score", $$"""{"score":{{score}}}""");

    /// <summary>Writes players with random scores into the database of the stopped server.</summary>
    static async Task CreatePlayers(string folder, int players, int maxScore)
    {
        var game = $$"""{"minions":[{"id":"{{new string('m', 1500)}}"}]}""";
        // Disposed when the method returns, before Start launches the next server on this folder.
        using var database = new Database(new GameServerOptions { DataFolder = folder });
        await database.Write(db =>
        {
            var now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
            var board = db.Value<long>($"SELECT max(id) FROM boards WHERE kind = {LeaderboardKind.Ranked}");
            // Generated ids run from 1000 to players + 999, and are the same in both passes. The
            // second pass therefore meets the players of the first and mainly has to renew their
            // scores.
            for (var player = 1000; player < players + 1000; player++)
            {
                db.Execute($"INSERT OR IGNORE INTO players(id, created, profile, game, has_squad) VALUES({player}, {now}, {Profile}, {game}, 1)");
                // Next excludes its upper bound, hence the + 1: 900 can occur, and a maximum of 0
                // gives only zeros. The times lie up to 1,000 seconds back.
                var (score, since) = (random.Next(maxScore + 1), now - random.Next(1_000_000));
                db.Execute($"INSERT OR REPLACE INTO entries(board, player, league, score, since) VALUES({board}, {player}, 0, {score}, {since})");
            }
        });
    }
}
