using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace ServerLoad;

/// <summary>
/// Full guilds who all talk at once, each member every two seconds. Everybody has to hear every message once, in the order in
/// which the server keeps them.
/// </summary>
static class ChatRun
{
    const int Members = 10;
    const string Founding = """{"name":"Load","profileData":{"emblem":{}}}""";

    static readonly TimeSpan pause = TimeSpan.FromSeconds(2);

    public static async Task<bool> Start(int guilds, int seconds)
    {
        var folder = Directory.CreateTempSubdirectory("brindlefog-chat-");
        try
        {
            using var server = await ServerProcess.Start(folder.FullName);
            server.KeepToOneCore();
            return await Talk(server, guilds, seconds);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static async Task<bool> Talk(ServerProcess server, int guilds, int seconds)
    {
        using var http = new HttpClient();
        var rooms = new List<Room>();
        for (var count = 0; count < guilds; count++)
            rooms.Add(await Room.Open(http, server.Address));

        // The first messages wait for code that has never run.
        foreach (var room in rooms)
            await room.Talk(TimeSpan.Zero, messages: 1);
        var (memory, before) = (server.Memory, server.ProcessorTime);
        var each = (int)(seconds / pause.TotalSeconds);
        var started = Stopwatch.GetTimestamp();
        var times = (await Task.WhenAll(rooms.Select((room, index) => room.Talk(pause * index / guilds, each)))).SelectMany(heard => heard).Order().ToList();
        var took = Stopwatch.GetElapsedTime(started);

        var isWhole = true;
        foreach (var room in rooms)
            isWhole &= await room.HeardEverything(each + 1);
        Console.WriteLine(
            $"{guilds * Members} players in {guilds} guilds said {guilds * Members * each} things in {took.TotalSeconds:0} s, which were heard {times.Count} times: half within "
            + $"{Within(0.5):0.0} ms, 99 of 100 within {Within(0.99):0.0} ms, all within {times[^1]:0.0} ms");
        Console.WriteLine(
            $"Memory {memory / 1_000_000} MB before, {server.Memory / 1_000_000} MB after; {(server.ProcessorTime - before).TotalSeconds:0.0} s of processor time. "
            + (isWhole ? "Everybody heard everything once and in order." : "SOMETHING WAS LOST, TWICE OR OUT OF ORDER."));
        return isWhole;

        double Within(double share) => times[(int)(share * (times.Count - 1))];
    }

    sealed class Room(string guild, List<Player> players, List<Listener> ears)
    {
        readonly List<List<string>> heard = [.. ears.Select(_ => new List<string>())];

        public static async Task<Room> Open(HttpClient http, string address)
        {
            var (guild, players, ears) = ("", new List<Player>(), new List<Listener>());
            for (var count = 0; count < Members; count++)
            {
                var player = new Player(http, address);
                await player.Register();
                await player.LogIn();
                var reply = await player.Post(count == 0 ? "/guilds" : $"/guilds/{guild}/join", count == 0 ? Founding : "{}");
                if (reply.Status != 200)
                    throw new InvalidOperationException(reply.Text);
                guild = reply.Body.GetProperty("guildID").GetString()!;
                var ear = await Listener.Connect(player);
                await ear.Join(guild);
                players.Add(player);
                ears.Add(ear);
            }
            return new(guild, players, ears);
        }

        /// <returns>How many milliseconds it took to each ear.</returns>
        public async Task<List<double>> Talk(TimeSpan delay, int messages)
        {
            var hearing = ears.Select((ear, index) => Hear(ear, heard[index], messages * Members)).ToList();
            await Task.Delay(delay);
            await Task.WhenAll(ears.Select(async (ear, index) =>
            {
                await Task.Delay(pause * index / Members);
                using var timer = new PeriodicTimer(pause);
                for (var count = 0; count < messages; count++)
                {
                    await ear.Say(Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture));
                    if (count + 1 < messages)
                        await timer.WaitForNextTickAsync();
                }
            }));

            // What hasn't come by then never will.
            var all = Task.WhenAll(hearing);
            if (await Task.WhenAny(all, Task.Delay(TimeSpan.FromSeconds(10))) != all)
                ears.ForEach(ear => ear.Dispose());
            return [.. (await all).SelectMany(times => times)];
        }

        public async Task<bool> HeardEverything(int messages)
        {
            var history = (await players[0].Get($"/chat/{guild}/all?limit=150")).Body.GetProperty("messages").EnumerateArray().Select(Id).ToList();
            return heard.TrueForAll(one => one.Count == messages * Members && one.SequenceEqual(heard[0]) && one.TakeLast(history.Count).SequenceEqual(history));
        }

        static async Task<List<double>> Hear(Listener ear, List<string> heard, int expected)
        {
            var times = new List<double>();
            while (times.Count < expected && await ear.NextMessage() is { } message)
            {
                var said = long.Parse(message.GetProperty("message").GetString()!, CultureInfo.InvariantCulture);
                times.Add(Stopwatch.GetElapsedTime(said).TotalMilliseconds);
                heard.Add(Id(message));
            }
            return times;
        }

        static string Id(JsonElement message) => message.GetProperty("messageID").GetString()!;
    }
}
