using System.Collections.Concurrent;
using System.Diagnostics;

namespace ServerLoad;

/// <summary>Many players who save at a constant rate, as the game does: the save and both public records.</summary>
static class LoadRun
{
    const int SaveLength = 50_000;

    public static async Task Start(int players, int seconds, double pause)
    {
        using var server = await ServerProcess.Start(DataFolder.CreateTemporary().Path);
        await Press(server, players, seconds, pause);
    }

    static async Task Press(ServerProcess server, int players, int seconds, double pause)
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
        var playing = all.Select((player, index) => Play(player, pause * index / players)).ToList();
        while (Stopwatch.GetTimestamp() < end)
        {
            await Task.Delay(TimeSpan.FromSeconds(Math.Min(10, seconds)));
            Console.WriteLine($"{times.Count,7} answers, {errors} errors, {server.Memory / 1_000_000} MB, {server.ProcessorTime.TotalSeconds:0.0} s of CPU time");
        }
        await Task.WhenAll(playing);

        var sorted = times.Order().ToList();
        Console.WriteLine(
            $"{players} players, {sorted.Count} answers, {errors} errors; half within {Within(0.5):0.0} ms, 99 of 100 within {Within(0.99):0.0} ms, all within {sorted[^1]:0.0} ms");

        double Within(double share) => sorted[(int)(share * (sorted.Count - 1))];

        async Task Play(Player player, double delay)
        {
            await Task.Delay(TimeSpan.FromSeconds(delay));
            using var timer = new PeriodicTimer(TimeSpan.FromSeconds(pause));
            const string Now = "\"timestamp\":\"2026-03-02T12:00:00Z\"";
            var minions = new string('m', SaveLength);
            for (var number = 0; Stopwatch.GetTimestamp() < end; number++)
            {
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
