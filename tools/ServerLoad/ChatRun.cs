/*
 * Measures how fast a server process passes on guild chat, and checks that nothing is lost,
 * repeated or reordered. Start opens the guilds, then SendMessages lets their members talk, first
 * to warm up and then measured, while a receive loop per member fills a list with ids and delays.
 * After the sending, each guild waits for late messages and compares its lists with each other and
 * with the server's history. The delays come from the same lists, so this check has to run before
 * the statistics.
 */
using System.Diagnostics;
using System.Globalization;

namespace ServerLoad;

/// <summary>
/// Lets the members of full guilds chat, each with a message every two seconds. All members must receive every message once, in the order
/// in which the server stores them.
/// </summary>
static class ChatRun
{
    const int Members = 10;
    const string NewGuild = """{"name":"Load","profileData":{"emblem":{}}}""";

    static readonly TimeSpan interval = TimeSpan.FromSeconds(2);

    public static async Task<bool> Start(int guilds, int seconds)
    {
        using var server = await ServerProcess.Start(DataFolder.CreateTemporary().Path);
        using var http = new HttpClient();
        var chats = await Task.WhenAll(Enumerable.Range(0, guilds).Select(_ => GuildChat.Open(http, server.Address)));
        server.KeepToOneCore();
        // Each member sends one message per interval, so 60 seconds become 30 messages each, and a
        // fraction is cut off. At least one must remain, because the statistics read the last of
        // the measured times.
        return await SendMessages(server, chats, (int)(seconds / interval.TotalSeconds));
    }

    static async Task<bool> SendMessages(ServerProcess server, GuildChat[] chats, int messages)
    {
        // The first messages take longer, because the server still has to compile methods.
        const int WarmUp = 5;
        // The guilds start spread over one interval instead of all at once: four of them at 0,
        // 0.5, 1 and 1.5 s.
        await Task.WhenAll(chats.Select((chat, index) => chat.SendMessages(interval * index / chats.Length, WarmUp)));
        var (cpuTime, start) = (server.CpuTime, Stopwatch.GetTimestamp());
        var sending = Task.WhenAll(chats.Select((chat, index) => chat.SendMessages(interval * index / chats.Length, messages)));
        var memory = new List<long>();
        while (!sending.IsCompleted)
        {
            memory.Add(server.Memory / 1_000_000);
            // Takes a memory sample about every sixth of the run, with 30 messages every 10 s.
            // WhenAny doesn't throw if the sending failed; the await after the loop does.
            await Task.WhenAny(sending, Task.Delay(interval * messages / 6));
        }
        await sending;
        var duration = Stopwatch.GetElapsedTime(start);

        var isComplete = true;
        // The operator &= doesn't short-circuit, so each guild is waited for even after another
        // has failed, and its late messages still enter the times below.
        foreach (var chat in chats)
            isComplete &= await chat.HasReceivedEverything(WarmUp + messages);
        var times = chats.SelectMany(chat => chat.GetTimes(WarmUp)).Order().ToList();
        Console.WriteLine(
            $"{chats.Length * Members} players in {chats.Length} guilds sent {chats.Length * Members * messages} messages "
            + $"in {duration.TotalSeconds:0} s, which were received {times.Count} times: "
            + $"half within {GetQuantile(0.5):0.0} ms, 99 of 100 within {GetQuantile(0.99):0.0} ms, all within {times[^1]:0.0} ms");
        Console.WriteLine(
            $"Memory {string.Join(", ", memory)} MB; {(server.CpuTime - cpuTime).TotalSeconds:0.0} s of CPU time. "
            + (isComplete ? "All members received every message once and in order." : "SOME MESSAGES WERE LOST, DUPLICATED OR OUT OF ORDER."));
        return isComplete;

        // Takes the entry at this fraction of the sorted list, rounded down: of 101 times, 0.5
        // gives index 50 and 0.99 index 99.
        double GetQuantile(double fraction) => times[(int)(fraction * (times.Count - 1))];
    }

    sealed class GuildChat(string guild, Player admin, List<Member> members)
    {
        public static async Task<GuildChat> Open(HttpClient http, string address)
        {
            var (guild, admin, members) = ("", (Player?)null, new List<Member>());
            for (var count = 0; count < Members; count++)
            {
                var player = new Player(http, address);
                await player.Register();
                await player.LogIn();
                var reply = await player.Post(admin is null ? "/guilds" : $"/guilds/{guild}/join", admin is null ? NewGuild : "{}");
                if (reply.Status != 200)
                    throw new InvalidOperationException(reply.Text);
                guild = reply.Body.GetProperty("guildID").GetString()!;
                admin ??= player;
                var client = await ChatClient.Connect(player);
                await client.Join(guild);
                // The constructor of Member starts the receive loop, so it has to come after Join,
                // which reads packets from the same socket itself.
                members.Add(new Member(client));
            }
            return new(guild, admin!, members);
        }

        public async Task SendMessages(TimeSpan delay, int messages)
        {
            await Task.Delay(delay);
            await Task.WhenAll(members.Select(async (member, index) =>
            {
                await Task.Delay(interval * index / Members);
                using var timer = new PeriodicTimer(interval);
                for (var count = 0; count < messages; count++)
                {
                    await member.Client.Say(Stopwatch.GetTimestamp().ToString(CultureInfo.InvariantCulture));
                    // Also waits after the last message, which keeps the warm-up from running into
                    // the measured messages.
                    await timer.WaitForNextTickAsync();
                }
            }));
        }

        /// <summary>Whether all members have received all messages. Those that take longer than ten seconds count as lost.</summary>
        /// <param name="messages">Number of messages from each member.</param>
        public async Task<bool> HasReceivedEverything(int messages)
        {
            for (var attempt = 0; attempt < 100 && members.Exists(member => member.Received.Count < messages * Members); attempt++)
                await Task.Delay(100);
            var stored = (await admin.Get($"/chat/{guild}/all?limit=150")).Body.GetProperty("messages").EnumerateArray()
                .Select(message => message.GetProperty("messageID").GetString()).ToList();
            var order = members[0].Received.ConvertAll(message => message.Id);
            // With 35 messages from each of ten members, the first member must have exactly 350,
            // so a duplicate fails like a loss. The history, limited to 150, must equal the end of
            // that list, and all members must have the same ids in the same order.
            return order.Count == messages * Members && order.TakeLast(stored.Count).SequenceEqual(stored)
                && members.TrueForAll(member => member.Received.Select(message => message.Id).SequenceEqual(order));
        }

        /// <summary>Milliseconds until each message arrived, without the first ones of each member.</summary>
        public IEnumerable<double> GetTimes(int warmUp) => members
            .SelectMany(member => member.Received.Skip(warmUp * Members).Select(message => message.Milliseconds));
    }

    sealed class Member
    {
        public Member(ChatClient client)
        {
            Client = client;
            // Runs unawaited until the connection ends. It also keeps the pings answered, which
            // ChatClient does only while it receives.
            _ = Receive();
        }

        public ChatClient Client { get; }

        public List<(string Id, double Milliseconds)> Received { get; } = [];

        async Task Receive()
        {
            while (await Client.NextMessage() is { } message)
            {
                // The text is the time at which the message was sent.
                var sent = long.Parse(message.GetProperty("message").GetString()!, CultureInfo.InvariantCulture);
                // Sender and receiver share this process, so their Stopwatch values can be
                // compared.
                Received.Add((message.GetProperty("messageID").GetString()!, Stopwatch.GetElapsedTime(sent).TotalMilliseconds));
            }
        }
    }
}
