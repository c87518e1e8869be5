/*
 * Drives a server inside this process with a clock that is moved by hand, so days pass as fast as
 * the work gets done. Start opens the server and gives the player an account and a guild, which
 * the other methods need. Simulate then advances the time in steps with periodic work after each,
 * or in one jump while the server is closed. Data folder, clock and player outlive such a restart,
 * while the server object is replaced. The results are read over HTTP with the player's own
 * requests.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Brindlefog.Server;

namespace ServerLoad;

/// <summary>
/// Simulates some days on the server in a few seconds. A player founds a guild and plays a little every evening, and the server's neighbours
/// join him. Use it after changes to their numbers or chat lines.
/// </summary>
public sealed class DaysRun : IAsyncDisposable
{
    const string NewGuild = """{"name":"My_First_Guild","profileData":{"description":"Mine!","emblem":{}}}""";

    static readonly TimeSpan step = TimeSpan.FromMinutes(10);

    readonly HttpClient http = new();
    /// <summary>
    /// From 17:00, steps of ten minutes meet 20:00 exactly, after 18 of them. Simulate tests for
    /// equality, so after a jump that isn't a multiple of ten minutes the steps would pass over the
    /// evening's play.
    /// </summary>
    readonly TimerlessClock time = new(new DateTimeOffset(2026, 3, 2, 17, 0, 0, TimeSpan.Zero));
    GameServer? server;

    /// <summary>
    /// The type needs its namespace here, because this property hides its name within the class.
    /// </summary>
    public string DataFolder { get; } = Engine.DataFolder.CreateTemporary().Path;

    public Player Player { get; private set; } = null!;

    public string Guild { get; private set; } = "";

    public static async Task<DaysRun> Start()
    {
        var run = new DaysRun();
        await run.Open();
        run.Player = new Player(run.http, run.server!.Address);
        await run.Player.Register();
        await run.Player.LogIn();
        await run.Player.Post("/players/self/public-profile-data", """{"publicProfileData":{"name":"Pat"}}""");
        run.Guild = (await run.Player.Post("/guilds", NewGuild)).Body.GetProperty("guildID").GetString()!;
        return run;
    }

    /// <param name="isHere">Whether the player comes in the evenings. Otherwise the server is stopped all the time, and then catches up.</param>
    public async Task Simulate(TimeSpan span, bool isHere = true)
    {
        if (!isHere)
        {
            // The server closes before the time moves, so it meets the whole span as one gap when
            // it opens again on the same folder.
            await server!.DisposeAsync();
            time.Advance(span);
            var start = Stopwatch.GetTimestamp();
            await Open();
            var startTime = Stopwatch.GetElapsedTime(start);
            // The server that was just opened may have another address, so the player is pointed
            // to it before his next request.
            Player.Address = server!.Address;
            await server.RunPeriodicWork();
            var updateTime = Stopwatch.GetElapsedTime(start) - startTime;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"After {span.TotalDays} days the server started in {startTime.TotalMilliseconds:0} ms, "
                + $"and {updateTime.TotalMilliseconds:0} ms later all neighbours were up to date."));
            return;
        }

        // Only whole steps are made, so a span of 25 minutes advances the clock by 30.
        for (var end = time.Now + span; time.Now < end;)
        {
            time.Advance(step);
            if (time.Now.TimeOfDay == new TimeSpan(20, 0, 0))
                await Play();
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
            // The count includes the current fight, whose number Play sends as fightNr: a count of
            // 4 is printed as 3, and a guild without a boss fight as 0.
            var bossFights = guild.GetProperty("bossFight") is { ValueKind: JsonValueKind.Object } fight ? GetNumber(fight, "fightCount") - 1 : 0;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{guild.GetProperty("name").GetString(),-17} {guild.GetProperty("members").GetArrayLength(),8} {GetNumber(guild, "xp"),6} "
                + $"{GetNumber(guild, "currentQuest"),6} {bossFights,12} {GetNumber(guild, "diamondBalance"),9}"));
        }
        foreach (var message in await Chat())
        {
            var name = message.GetProperty("userProfile").GetProperty("name").GetString();
            var text = message.GetProperty("message").GetString();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{message.GetProperty("timestamp").GetDateTime():ddd HH:mm}  {name}: {text}"));
        }
    }

    public async ValueTask DisposeAsync()
    {
        if (server is not null)
            await server.DisposeAsync();
        http.Dispose();
    }

    /// <summary>
    /// Overwrites the only reference to the previous server, which therefore must be disposed
    /// first.
    /// </summary>
    async Task Open() => server = await GameServer.Start(new GameServerOptions
    {
        DataFolder = DataFolder,
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        Time = time,
    });

    /// <summary>Works on the guild's quest, donates diamonds, fights the boss and says something, as in half an hour of play.</summary>
    async Task Play()
    {
        await Player.LogIn();
        // Quest and boss numbers below come from this one reading, made before the requests change
        // anything. A boss fight that first appears through this evening's unlock is therefore not
        // fought before the next evening. The replies aren't examined, so a refused request
        // doesn't end the simulation.
        var guild = await Find(Guild);
        await Player.Post($"/guilds/{Guild}/diamond-balance", """{"amount":40}""");
        for (var task = 0; task < 4; task++)
            await Player.Post($"/guilds/quests/{Guild}/{GetNumber(guild, "currentQuest")}/increment", $$"""{"taskId":{{task}},"score":10}""");
        await Player.Post($"/guilds/{Guild}/diamond-feature-purchases", """{"featureId":"ImprovementBossFights_0"}""");
        await Player.Post($"/guilds/{Guild}/unlock-boss-fight", "{}");
        if (guild.GetProperty("bossFight") is { ValueKind: JsonValueKind.Object } boss)
            await Player.Post($"/guilds/{Guild}/won-boss-fights", $$"""{"wonFights":12,"fightNr":{{GetNumber(boss, "fightCount")}}}""");

        using var chat = await ChatClient.Connect(Player);
        await chat.Join(Guild);
        await chat.Say(time.Now.Day % 2 == 0 ? "Hello everybody!" : "What are we doing today?");
        // Waits for a chat event, normally the player's own message coming back, so that the
        // connection isn't closed before the server has handled it. Returns as well if the
        // connection ends.
        await chat.NextMessage();
    }

    /// <summary>
    /// Throws if the property is missing or isn't a whole number that fits, so a changed reply ends
    /// the run instead of counting as zero.
    /// </summary>
    static int GetNumber(JsonElement element, string name) => element.GetProperty(name).GetInt32();
}
