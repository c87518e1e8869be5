using System.Diagnostics;
using System.Globalization;

namespace ServerLoad;

/// <summary>
/// Full guilds that all chat at once, each member every two seconds. Everybody must receive every message once, in the order in which
/// the server stores them.
/// </summary>
static class ChatRun
{
    const int Members = 10;
    const string Founding = """{"name":"Load","profileData":{"emblem":{}}}""";

    static readonly TimeSpan pause = TimeSpan.FromSeconds(2);

    public static async Task<bool> Start(int guilds, int seconds)
    {
        using var server = await ServerProcess.Start(DataFolder.CreateTemporary().Path);
        using var http = new HttpClient();
        var rooms = await Task.WhenAll(Enumerable.Range(0, guilds).Select(_ => Room.Open(http, server.Address)));
        server.KeepToOneCore();
        return await Talk(server, rooms, (int)(seconds / pause.TotalSeconds));
    }

    static async Task<bool> Talk(ServerProcess server, Room[] rooms, int messages)
    {
        // The first messages wait for the JIT.
        const int WarmUp = 5;
        await Task.WhenAll(rooms.Select((room, index) => room.Talk(pause * index / rooms.Length, WarmUp)));
        var (processorTime, started) = (server.ProcessorTime, Stopwatch.GetTimestamp());
        var talking = Task.WhenAll(rooms.Select((room, index) => room.Talk(pause * index / rooms.Length, messages)));
        var memory = new List<long>();
        while (!talking.IsCompleted)
        {
            memory.Add(server.Memory / 1_000_000);
            await Task.WhenAny(talking, Task.Delay(pause * messages / 6));
        }
        await talking;
        var took = Stopwatch.GetElapsedTime(started);

        var isWhole = true;
        foreach (var room in rooms)
            isWhole &= await room.HasHeardEverything(WarmUp + messages);
        var times = rooms.SelectMany(room => room.Times(WarmUp)).Order().ToList();
        Console.WriteLine(
            $"{rooms.Length * Members} players in {rooms.Length} guilds sent {rooms.Length * Members * messages} messages in {took.TotalSeconds:0} s, which were received {times.Count} times: "
            + $"half within {Within(0.5):0.0} ms, 99 of 100 within {Within(0.99):0.0} ms, all within {times[^1]:0.0} ms");
        Console.WriteLine(
            $"Memory {string.Join(", ", memory)} MB; {(server.ProcessorTime - processorTime).TotalSeconds:0.0} s of CPU time. "
            + (isWhole ? "Everybody received every message once and in order." : "SOME MESSAGES WERE LOST, DUPLICATED OR OUT OF ORDER."));
        return isWhole;

        double Within(double share) => times[(int)(share * (times.Count - 1))];
    }

    sealed class Room(string guild, Player founder, List<Ear> ears)
    {
        public static async Task<Room> Open(HttpClient http, string address)
        {
            var (guild, founder, ears) = ("", (Player?)null, new List<Ear>());
            for (var count = 0; count < Members; count++)
            {
                var player = new Player(http, address);
                await player.Register();
                await player.LogIn();
                var reply = await player.Post(founder is null ? "/guilds" : $"/guilds/{guild}/join", founder is null ? Founding : "{}");
                if (reply.Status != 200)
                    throw new InvalidOperationException(reply.Text);
                guild = reply.Body.GetProperty("guildID").GetString()!;
                founder ??= player;
                var client = await ChatClient.Connect(player);
                await client.Join(guild);
                ears.Add(new Ear(client));
            }
            return new(guild, founder!, ears);
        }

        public async Task Talk(TimeSpan delay, int messages)
        {
            await Task.Delay(delay);
            await Task.WhenAll(ears.Select(async (ear, index) =>
            {
                await Task.Delay(pause * index / Members);
                using var timer = new PeriodicTimer(pause);
                for (var count = 0; count < messages; count++)
                {
                    await ear.Listener.Say(Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture));
                    await timer.WaitForNextTickAsync();
                }
            }));
        }

        /// <param name="messages">From each member. Messages that haven't arrived after some seconds count as lost.</param>
        public async Task<bool> HasHeardEverything(int messages)
        {
            for (var tries = 0; tries < 100 && ears.Exists(ear => ear.Heard.Count < messages * Members); tries++)
                await Task.Delay(100);
            var kept = (await founder.Get($"/chat/{guild}/all?limit=150")).Body.GetProperty("messages").EnumerateArray()
                .Select(message => message.GetProperty("messageID").GetString()).ToList();
            var order = ears[0].Heard.ConvertAll(heard => heard.Id);
            return order.Count == messages * Members && order.TakeLast(kept.Count).SequenceEqual(kept)
                && ears.TrueForAll(ear => ear.Heard.Select(heard => heard.Id).SequenceEqual(order));
        }

        public IEnumerable<double> Times(int warmUp) => ears.SelectMany(ear => ear.Heard.Skip(warmUp * Members).Select(heard => heard.Milliseconds));
    }

    sealed class Ear
    {
        public Ear(ChatClient client)
        {
            Listener = client;
            _ = Hear();
        }

        public ChatClient Listener { get; }

        public List<(string Id, double Milliseconds)> Heard { get; } = [];

        async Task Hear()
        {
            while (await Listener.NextMessage() is { } message)
            {
                var said = long.Parse(message.GetProperty("message").GetString()!, CultureInfo.InvariantCulture);
                Heard.Add((message.GetProperty("messageID").GetString()!, Stopwatch.GetElapsedTime(said).TotalMilliseconds));
            }
        }
    }
}
