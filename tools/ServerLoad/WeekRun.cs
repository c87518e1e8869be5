/*
 * Runs the server inside this process on a clock that moves only when told to, so days pass in
 * seconds. Start opens the server, registers the player and founds the guild, and has to come
 * before everything else. Pass then moves the time, either in small steps with an evening visit or
 * in one leap while the server is stopped. Print and the query methods read the state through the
 * player's own requests. The clock and the data folder outlive a restart, which lets the new
 * server continue from the old one's data.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Brindlefog.Server;

namespace ServerLoad;

/// <summary>
/// Simulates some days on the server in a few seconds: a player founds a guild and plays a little every evening, among the server's
/// neighbours. Useful after changes to their numbers or chat lines.
/// </summary>
public sealed class WeekRun : IAsyncDisposable
{
    const string Founding = """{"name":"My_First_Guild","profileData":{"description":"Mine!","emblem":{}}}""";

    /// <summary>
    /// Steps must land exactly on 20:00, or Pass never calls Play. From the clock's start at 17:00,
    /// that takes 18 steps of 10 minutes.
    /// </summary>
    static readonly TimeSpan step = TimeSpan.FromMinutes(10);

    readonly HttpClient http = new();
    readonly TimerlessClock time = new(new DateTimeOffset(2026, 3, 2, 17, 0, 0, TimeSpan.Zero));
    GameServer? server;

    public string DataFolder { get; } = Engine.DataFolder.CreateTemporary().Path;

    /// <summary>
    /// Set by Start, since a player needs the address of a running server.
    /// </summary>
    public Player Player { get; private set; } = null!;

    public string Guild { get; private set; } = "";

    public static async Task<WeekRun> Start()
    {
        var run = new WeekRun();
        await run.Open();
        run.Player = new Player(run.http, run.server!.Address);
        await run.Player.Register();
        await run.Player.LogIn();
        await run.Player.Post("/players/self/public-profile-data", """{"publicProfileData":{"name":"Pat"}}""");
        run.Guild = (await run.Player.Post("/guilds", Founding)).Body.GetProperty("guildID").GetString()!;
        return run;
    }

    /// <param name="isHere">Whether the player comes in the evenings. Otherwise the server is stopped, and catches up at its next
    /// start.</param>
    public async Task Pass(TimeSpan span, bool isHere = true)
    {
        if (!isHere)
        {
            // The order matters: the server is stopped first, so it sees the whole span as a
            // single gap when it opens again.
            await server!.DisposeAsync();
            time.Advance(span);
            // Measures real time with Stopwatch, because the simulated clock stands still during
            // the start.
            var start = Stopwatch.GetTimestamp();
            await Open();
            var opened = Stopwatch.GetElapsedTime(start);
            // The restarted server may have another address, while the player keeps the same
            // account.
            Player.Address = server!.Address;
            await server.RunPeriodicWork();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"After {span.TotalDays} days the server started in {opened.TotalMilliseconds:0} ms, and {(Stopwatch.GetElapsedTime(start) - opened).TotalMilliseconds:0} ms later all neighbours were up to date."));
            return;
        }

        // A day makes 144 steps and one visit. A span that isn't a multiple of the step is rounded
        // up: 25 minutes pass as 30.
        for (var end = time.Now + span; time.Now < end;)
        {
            time.Advance(step);
            if (time.Now.TimeOfDay == new TimeSpan(20, 0, 0))
                await Play();
            // Runs after Play, so the work of the 20:00 step already finds what the player did.
            await server!.RunPeriodicWork();
        }
    }

    public async Task<List<JsonElement>> Guilds() => [.. (await Player.Get("/guilds?limit=200")).Body.GetProperty("guilds").EnumerateArray()];

    public async Task<JsonElement> Find(string guild) => (await Player.Get($"/guilds/{guild}")).Body;

    /// <summary>The chat of the player's guild.</summary>
    public async Task<List<JsonElement>> Chat() => [.. (await Player.Get($"/chat/{Guild}/all?limit=200")).Body.GetProperty("messages").EnumerateArray()];

    public async Task Print()
    {
        Console.WriteLine("guild              members     xp  quest  boss fights  diamonds");
        foreach (var guild in await Guilds())
        {
            // Counts the fights before the current one: a fightCount of 3 prints 2. Without a
            // bossFight object it prints 0.
            var boss = guild.GetProperty("bossFight") is { ValueKind: JsonValueKind.Object } fight ? Number(fight, "fightCount") - 1 : 0;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{guild.GetProperty("name").GetString(),-17} {guild.GetProperty("members").GetArrayLength(),8} {Number(guild, "xp"),6} {Number(guild, "currentQuest"),6} {boss,12} {Number(guild, "diamondBalance"),9}"));
        }
        foreach (var message in await Chat())
        {
            var name = message.GetProperty("userProfile").GetProperty("name").GetString();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{message.GetProperty("timestamp").GetDateTime():ddd HH:mm}  {name}: {message.GetProperty("message").GetString()}"));
        }
    }

    /// <summary>
    /// Stops the server before the client goes, and copes with a run whose server was never opened.
    /// </summary>
    public async ValueTask DisposeAsync()
    {
        if (server is not null)
            await server.DisposeAsync();
        http.Dispose();
    }

    /// <summary>
    /// Replaces the server field but doesn't stop an earlier server; Pass does that first.
    /// </summary>
    async Task Open() => server = await GameServer.Start(new GameServerOptions
    {
        DataFolder = DataFolder,
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        Time = time,
    });

    /// <summary>Plays like somebody who likes his guild and has half an hour.</summary>
    async Task Play()
    {
        await Player.LogIn();
        // The guild is read once, before anything is sent. The quest number and the boss below are
        // therefore those from the start of the visit, and a boss fight unlocked during this visit
        // is first played on a later evening.
        var guild = await Find(Guild);
        await Player.Post($"/guilds/{Guild}/diamond-balance", """{"amount":40}""");
        for (var task = 0; task < 4; task++)
            await Player.Post($"/guilds/quests/{Guild}/{Number(guild, "currentQuest")}/increment", $$"""{"taskId":{{task}},"score":10}""");
        await Player.Post($"/guilds/{Guild}/diamond-feature-purchases", """{"featureId":"ImprovementBossFights_0"}""");
        await Player.Post($"/guilds/{Guild}/unlock-boss-fight", "{}");
        if (guild.GetProperty("bossFight") is { ValueKind: JsonValueKind.Object } boss)
            await Player.Post($"/guilds/{Guild}/won-boss-fights", $$"""{"wonFights":12,"fightNr":{{Number(boss, "fightCount")}}}""");

        using var mouth = await ChatClient.Connect(Player);
        await mouth.Join(Guild);
        // The line depends on the simulated day, so it alternates within a month: the first
        // evening, on the 2nd, gets the greeting, the 3rd the question.
        await mouth.Say(time.Now.Day % 2 == 0 ? "Hello everybody!" : "What are we doing today?");
        // Waits for a message to come back before the connection closes and the clock moves on.
        await mouth.NextMessage();
    }

    /// <summary>
    /// Throws if the property is missing or isn't a whole number, so a changed response stops the
    /// run.
    /// </summary>
    static int Number(JsonElement element, string name) => element.GetProperty(name).GetInt32();
}
