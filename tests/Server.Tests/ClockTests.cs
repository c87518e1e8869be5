/*
 * Checks that saves, logins, events and chats survive a server clock that is set forward or back.
 * `Time.Advance` stands for time that passes normally, and `Time.Jump` for the change of the
 * clock. The tests store something first, jump, and then use the same data again, as trouble is to
 * be expected where stored times suddenly lie in the future or far in the past. Chat messages go
 * through `Say`, which returns only when the server is done with them.
 */
namespace Brindlefog.Server.Tests;

/// <summary>The system clock of the server is changed.</summary>
public class ClockTests
{
    /// <summary>
    /// The path contains the start of the event, so it names the same event however far the clock
    /// jumps.
    /// </summary>
    const string Event = "/challenge-leaderboards/2026-03-02T00:00:00.000Z";

    /// <summary>
    /// Three spans, backward and forward, with the server running or restarted, make 12 cases.
    /// </summary>
    public static TheoryData<TimeSpan, bool> Jumps => new(
        from span in (TimeSpan[])[TimeSpan.FromHours(1), TimeSpan.FromDays(1), TimeSpan.FromDays(365)]
        from jump in (TimeSpan[])[-span, span]
        from whileRunning in (bool[])[false, true]
        select (jump, whileRunning));

    [Theory]
    [MemberData(nameof(Jumps))]
    public async Task Players_can_continue_after_the_clock_of_the_server_was_changed(TimeSpan jump, bool whileRunning)
    {
        await using var server = await RunningServer.Start();
        // With this, a jump of one hour back ends half an hour before the time at which the server
        // started.
        server.Time.Advance(TimeSpan.FromMinutes(30));
        var player = await server.NewPlayer();
        // More logins than the server remembers for a player.
        for (var login = 0; login < 12; login++)
            await player.LogIn();
        // Joins the event before the jump, which the second score further down relies on.
        Assert.Equal(200, (await player.Post($"{Event}/players/self/score", """{"score":10}""")).Status);
        var save = await player.Post("/client-data", """{"data":{"gold":1}}""", "first");
        Assert.Equal(200, save.Status);

        server.Time.Jump(jump);
        // Without a restart the server goes on with what it has in memory; with one it must manage
        // with what it has stored. The player holds its own copy of the address and needs the
        // current one afterwards.
        if (!whileRunning)
            await server.Restart();
        player.Address = server.Address;

        // The same request with the same "first" is a repetition, so it must get the earlier reply
        // word for word, even after the jump.
        Assert.Equal(save.Text, (await player.Post("/client-data", """{"data":{"gold":1}}""", "first")).Text);
        // A wrong PIN must still be told from a right one, and must not lock the player out of the
        // login that follows.
        Assert.Equal(401, (await player.LogIn(pin: "WRONG")).Status);
        Assert.Equal(200, (await player.LogIn()).Status);
        Assert.Equal("""{"gold":1}""", (await player.Get("/client-data")).Body.GetProperty("data").GetRawText());
        Assert.Equal(200, (await player.Post("/client-data", """{"data":{"gold":2}}""")).Status);

        // A player can go on with an event that he has joined.
        Assert.Equal(200, (await player.Post($"{Event}/players/self/score", """{"score":20}""")).Status);
        Assert.Equal(20, (await player.Get($"{Event}/players/self")).Body.GetProperty("score").GetDouble());
        var stranger = await server.NewPlayer();
        Assert.Equal(200, (await stranger.Get("/client-data")).Status);
    }

    [Fact]
    public async Task Players_can_go_on_chatting_after_the_clock_of_the_server_was_ahead()
    {
        await using var server = await GuildFixture.Start();
        var player = await server.NewPlayer();
        var guild = await GuildFixture.CreateGuild(player);
        // Message "0" is stored a day ahead of the nine that follow. The history must still list
        // them in the order in which they were sent, not by their times.
        server.Time.Jump(TimeSpan.FromDays(1));
        await Say(player, guild, "0");
        server.Time.Jump(TimeSpan.FromDays(-1));
        for (var count = 1; count < 10; count++)
        {
            // Keeps the messages below the limit on how many a player may send in a short time, so
            // that none is dropped.
            server.Time.Advance(TimeSpan.FromSeconds(11));
            await Say(player, guild, $"{count}");
        }
        var history = (await player.Get($"/chat/{guild}/all")).Body.GetProperty("messages").EnumerateArray();
        Assert.Equal(Enumerable.Range(0, 10).Select(count => $"{count}"), history.Select(message => message.GetProperty("message").GetString()));
    }

    [Fact]
    public async Task Neighbours_go_on_replying_in_the_chat_after_the_clock_of_the_server_was_ahead()
    {
        await using var server = await RunningServer.Start();
        // Neighbours need real content, so the files that come with the tests are copied to the
        // server, which then restarts with them.
        foreach (var file in (string[])["config/guilds.json", "config/bosses.json", "config/profile.json", "neighbours/replies.txt", "neighbours/voices.txt"])
            server.WriteContent(file, File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", file)));
        await server.Restart();
        var player = await server.NewPlayer();
        var founded = await GuildFixture.RequireSuccess(player.Post("/guilds", """{"name":"Spoons","profileData":{"emblem":{}}}"""));
        var guild = founded.GetProperty("guildID").GetString()!;

        server.Time.Jump(TimeSpan.FromDays(1));
        await Pass(minutes: 10);
        Assert.NotEqual(0, await CountReplies());
        // Leaves a new member and a message dated a day ahead, so that after the jump back the
        // latest events of the guild lie in the future.
        var friend = await server.NewPlayer();
        await GuildFixture.RequireSuccess(friend.Post($"/guilds/{guild}/join", "{}"));
        await Say(friend, guild, "Cake?");
        server.Time.Jump(TimeSpan.FromDays(-1));
        Assert.NotEqual(0, await CountReplies());

        // Counts what was added in five minutes, less the player's own greeting: from 4 messages
        // to 7 makes 2 replies.
        async Task<int> CountReplies()
        {
            var previous = await CountMessages();
            await Say(player, guild, "Hello!");
            await Pass(minutes: 5);
            return await CountMessages() - previous - 1;
        }

        async Task<int> CountMessages() => (await player.Get($"/chat/{guild}/all")).Body.GetProperty("messages").GetArrayLength();

        // Goes minute by minute, because replies are written by the periodic work and one large
        // step would run it only once.
        async Task Pass(int minutes)
        {
            for (var minute = 0; minute < minutes; minute++)
            {
                server.Time.Advance(TimeSpan.FromMinutes(1));
                await server.RunPeriodicWork();
            }
        }
    }

    static async Task Say(Player player, string guild, string text)
    {
        using var client = await ChatClient.Connect(player);
        Assert.True(await client.Join(guild));
        await client.Say(text);

        // The server answers this only after the message was stored or refused.
        Assert.True(await client.Join(guild));
    }
}
