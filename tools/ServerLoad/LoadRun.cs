/*
 * Starts a server on a temporary folder and puts it under steady load from simulated players, then
 * prints how long the responses took. Players register and log in one after another before the
 * clock starts, so that work isn't measured. Then their loops run concurrently and share one queue
 * of times and one error counter, while the main loop prints progress until the end time. The
 * final figures are computed only after the loops have finished, because they need a complete,
 * sorted list.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace ServerLoad;

/// <summary>Lets many players save at a constant rate. As in the game, each time they send the save and their two public records.</summary>
static class LoadRun
{
    const int SaveLength = 50_000;

    /// <param name="pause">Seconds between two saves of a player.</param>
    public static async Task Start(int players, int seconds, double pause)
    {
        using var server = await ServerProcess.Start(DataFolder.CreateTemporary().Path);
        await ApplyLoad(server, players, seconds, pause);
    }

    static async Task ApplyLoad(ServerProcess server, int players, int seconds, double pause)
    {
        using var http = new HttpClient();
        var all = new List<Player>();
        for (var index = 0; index < players; index++)
        {
            var player = new Player(http, server.Address);
            await player.Register();
            await player.LogIn();
            all.Add(player);
        }

        var times = new ConcurrentQueue<double>();
        var errors = 0;
        var end = Stopwatch.GetTimestamp() + (seconds * Stopwatch.Frequency);
        // Spreads the first saves over one pause: with 4 players and a pause of 2, they begin
        // after 0, 0.5, 1 and 1.5 seconds. ToList starts the tasks now; the lazy Select alone
        // would start them only at WhenAll.
        var playing = all.Select((player, index) => Play(player, pause * index / players)).ToList();
        while (Stopwatch.GetTimestamp() < end)
        {
            // Reports come at most 10 seconds apart. With 25 seconds they appear after about 10,
            // 20 and 30, the last one after the players' end time.
            await Task.Delay(TimeSpan.FromSeconds(Math.Min(10, seconds)));
            Console.WriteLine($"{times.Count,7} responses, {errors} errors, {server.Memory / 1_000_000} MB, {server.CpuTime.TotalSeconds:0.0} s of CPU time");
        }
        await Task.WhenAll(playing);

        var sorted = times.Order().ToList();
        Console.WriteLine(
            $"{players} players, {sorted.Count} responses, {errors} errors; "
            + $"half within {GetQuantile(0.5):0.0} ms, 99 of 100 within {GetQuantile(0.99):0.0} ms, all within {sorted[^1]:0.0} ms");

        // Rounds the position down: of 200 sorted times, 0.99 picks index 197.
        double GetQuantile(double fraction) => sorted[(int)(fraction * (sorted.Count - 1))];

        async Task Play(Player player, double delay)
        {
            await Task.Delay(TimeSpan.FromSeconds(delay));
            using var timer = new PeriodicTimer(TimeSpan.FromSeconds(pause));
            const string Now = "\"timestamp\":\"2026-03-02T12:00:00Z\"";
            var minions = new string('m', SaveLength);
            for (var number = 0; Stopwatch.GetTimestamp() < end; number++)
            {
                // Three braces enclose a value here, so the fourth one before Now is the literal
                // opening brace of the object.
                var history = $$$"""{{{{Now}}},"saves":{"one":{{{number}}},"another":7}}""";
                await Measure(player, "/client-data", $$$"""{"data":{{{{Now}}},"history":{{{history}}},"minions":"{{{minions}}}"}}""", number);
                await Measure(player, "/players/self/public-profile-data", """{"publicProfileData":{"name":"Somebody","profilePicture":3}}""", number);
                await Measure(player, "/players/self/public-game-data", """{"publicGameData":{"minions":[],"lastActiveSeason":1}}""", number);
                await timer.WaitForNextTickAsync();
            }
        }

        async Task Measure(Player player, string route, string body, int number)
        {
            var start = Stopwatch.GetTimestamp();
            try
            {
                // Players run concurrently, so a plain increment could lose counts. Failed
                // requests are still timed below.
                if ((await player.Post(route, body, $"request {number}")).Status != 200)
                    Interlocked.Increment(ref errors);
            }
            catch (HttpRequestException)
            {
                Interlocked.Increment(ref errors);
            }
            times.Enqueue(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
    }
}
