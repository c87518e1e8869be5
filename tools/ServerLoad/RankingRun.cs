using System.Diagnostics;
using Brindlefog.Server;

namespace ServerLoad;

/// <summary>
/// Very many players in one league of the arena, first at the start of a season without any points, then in the middle of it. One of
/// them fights and looks at the ranking again and again.
/// </summary>
static class RankingRun
{
    const int Rounds = 1000;
    const int WarmUp = 50;
    const double Limit = 20;
    const string Profile = """{"name":"Somebody With a Name","profilePicture":3,"profileFrame":1,"socialProfilePictureURL":"","facebookID":""}""";

    static readonly Random random = new(1);

    public static async Task<bool> Start(int players)
    {
        var folder = DataFolder.CreateTemporary().Path;
        using var http = new HttpClient();
        Player somebody;
        string season;
        using (var server = await ServerProcess.Start(folder))
        {
            somebody = new Player(http, server.Address);
            await somebody.Register();
            await somebody.LogIn();
            // A season lasts a week. They are counted from the release.
            var release = new DateTimeOffset(2022, 1, 1, 0, 0, 0, TimeSpan.Zero);
            season = Leaderboard.NameOf(release.AddDays(7 * Math.Floor((DateTimeOffset.UtcNow - release).TotalDays / 7)));
            await Fight(somebody, season, 0);
        }
        var isQuick = true;
        foreach (var most in (int[])[0, 900])
        {
            await Fill(folder, players, most);
            using var server = await ServerProcess.Start(folder);
            somebody.Address = server.Address;
            await somebody.LogIn();
            Console.WriteLine(most == 0 ? $"{players} players without a point:" : $"{players} players with up to {most} points:");
            isQuick &= await Measure(somebody, season, most / 3);
        }
        return isQuick;
    }

    static async Task<bool> Measure(Player player, string season, int points)
    {
        var league = $"/ranked-leaderboards/{season}/leagues/0";
        var times = new Dictionary<string, List<double>>();
        for (var round = 0; round < Rounds + WarmUp; round++)
        {
            if (round % 10 == 0)
                await Take("a fight", () => Fight(player, season, points + (round / 10)));
            var own = await Take("own place", () => player.Get($"/ranked-leaderboards/{season}/players/self"));
            await Take("the page around it", () => player.Get($"{league}?offset={Math.Max(0, own.Body.GetProperty("index").GetInt32() - 25)}&limit=50"));
            await Take("the top", () => player.Get($"{league}?offset=0&limit=50"));
            await Take("the last", () => player.Get($"{league}?offset={own.Body.GetProperty("index").GetInt32() + 1000}&limit=50"));
            await Take("opponents", () => player.Get($"{league}/players/self/opponents?size=5"));

            async Task<Reply> Take(string what, Func<Task<Reply>> ask)
            {
                var start = Stopwatch.GetTimestamp();
                var reply = await ask();
                if (reply.Status != 200)
                    throw new InvalidOperationException(reply.Text);
                if (round >= WarmUp)
                    (times.TryGetValue(what, out var known) ? known : times[what] = []).Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                return reply;
            }
        }
        foreach (var (what, taken) in times)
        {
            taken.Sort();
            Console.WriteLine($"  {what}: half within {taken[taken.Count / 2]:0.0} ms, 99 of 100 within {Slowest(taken):0.0} ms, all within {taken[^1]:0.0} ms");
        }
        return times.Values.All(taken => Slowest(taken) <= Limit);
    }

    static double Slowest(List<double> sorted) => sorted[(int)(0.99 * (sorted.Count - 1))];

    static Task<Reply> Fight(Player player, string season, int score) =>
        player.Post($"/ranked-leaderboards/{season}/leagues/0/players/self/score", $$"""{"score":{{score}}}""");

    static async Task Fill(string folder, int players, int most)
    {
        var game = $$"""{"minions":[{"id":"{{new string('m', 1500)}}"}]}""";
        using var database = new Database(new GameServerOptions { DataFolder = folder });
        await database.Write(db =>
        {
            var (now, board) = (DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), db.Value<long>($"SELECT max(id) FROM boards WHERE kind = {LeaderboardKind.Ranked}"));
            for (var player = 1000; player < players + 1000; player++)
            {
                db.Execute($"INSERT OR IGNORE INTO players(id, created, profile, game, has_squad) VALUES({player}, {now}, {Profile}, {game}, 1)");
                db.Execute($"INSERT OR REPLACE INTO entries(board, player, league, score, since) VALUES({board}, {player}, 0, {random.Next(most + 1)}, {now - random.Next(1_000_000)})");
            }
        });
    }
}
