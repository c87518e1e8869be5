using System.Text.Json;
using System.Threading.Channels;
using SocketIOClient;
using SocketIOClient.Common;
using static Brindlefog.Server.Tests.GuildFixture;

namespace Brindlefog.Server.Tests;

public class ChatTests
{
    [Fact]
    public async Task The_SocketIOClient_library_can_join_a_room_and_send_and_receive_messages()
    {
        await using var server = await Start();
        var (admin, member) = (await server.NewPlayer(), await server.NewPlayer());
        await admin.Post("/players/self/public-profile-data", """{"publicProfileData":{"name":"Lady Turnip"}}""");
        var guild = await CreateGuild(admin, member);

        var end = TestContext.Current.CancellationToken;
        var heard = Channel.CreateUnbounded<JsonElement>();
        using var client = new SocketIO(new Uri(server.Address), new SocketIOOptions
        {
            Transport = TransportProtocol.WebSocket,
            ExtraHeaders = new Dictionary<string, string> { ["Authorization"] = $"Bearer {admin.Token}" },
        });
        client.On("message", async message => await heard.Writer.WriteAsync(message.GetValue<JsonElement>(0), end));
        await client.ConnectAsync(end);
        var joined = new TaskCompletionSource<bool>();
        await client.EmitAsync("join", [JsonSerializer.Serialize(new { room = guild })], answer =>
        {
            joined.SetResult(answer.GetValue<bool>(0));
            return Task.CompletedTask;
        }, end);
        Assert.True(await joined.Task);
        await client.EmitAsync("message", [JsonSerializer.Serialize(new { messageID = (string?)null, userID = member.Id, room = "elsewhere", message = " Who ate \"it\"? <b>" })], end);

        var message = await heard.Reader.ReadAsync(end);
        Assert.Equal(
            (admin.Id, guild, " Who ate \"it\"? <b>", "Lady Turnip", server.Time.Now.UtcDateTime),
            (Text(message, "userID"), Text(message, "room"), Text(message, "message"), Text(message.GetProperty("userProfile"), "name"), message.GetProperty("timestamp").GetDateTime()));
        var history = await RequireSuccess(member.Get($"/chat/{guild}/all?limit=150"));
        Assert.True(JsonElement.DeepEquals(message, Assert.Single(history.GetProperty("messages").EnumerateArray())));
        Assert.Equal("", Text(await RequireSuccess(member.Post($"/chat/{guild}/{Text(message, "messageID")}/report", "{}")), "link"));
    }

    [Fact]
    public async Task Only_current_members_of_a_guild_can_read_and_write_its_chat()
    {
        await using var server = await Start();
        var players = new List<Player>();
        for (var count = 0; count < 4; count++)
            players.Add(await server.NewPlayer());
        var guild = await CreateGuild(players[0], players[1], players[2]);
        var ears = await Task.WhenAll(players.Select(ChatClient.Connect));
        var areIn = await Task.WhenAll(ears.Select(client => client.Join(guild)));
        Assert.Equal([true, true, true, false], areIn);

        await ears[3].Say("Let me in!");
        await ears[0].Say("one");
        var heard = await Task.WhenAll(ears.Take(3).Select(Hear));
        Assert.Equal(["one", "one", "one"], heard);

        await RequireSuccess(players[0].Post($"/guilds/{guild}/kickmember/{players[1].Id}", "{}"));
        await ears[1].Say("I'm still here!");
        Assert.False(await ears[1].Join(guild));
        await server.Ban(players[2], Ban.Social);
        Assert.Null(await ears[2].NextMessage());
        await ears[0].Say("two");
        Assert.Equal("two", await Hear(ears[0]));
        var history = (await RequireSuccess(players[0].Get($"/chat/{guild}/all"))).GetProperty("messages").EnumerateArray();
        Assert.Equal(["one", "two"], history.Select(said => Text(said, "message")));
        foreach (var client in ears)
            client.Dispose();
    }

    [Fact]
    public async Task Empty_invalid_too_long_and_too_many_messages_are_dropped()
    {
        await using var server = await Start();
        var player = await server.NewPlayer();
        using var client = await ChatClient.Connect(player);
        var guild = await CreateGuild(player);
        await client.Join(guild);
        foreach (var nothing in (string[])["", "  ", "\u200b\u3164", new('x', 501)])
            await client.Say(nothing);
        foreach (var packet in (string[])["42", "42[", """42["message"]""", """42["message",7]""", """42["message","{"]""", """42["message","{\"message\":7}"]""", """42["message","{\"message\":\"\\ud800\"}"]""", "nonsense", "45-[]"])
            await client.Send(packet);

        for (var count = 1; count <= 9; count++)
            await client.Say($"{count}");
        foreach (var said in (string[])["1", "2", "3", "4", "5"])
            Assert.Equal(said, await Hear(client));

        // Join is answered only after all earlier messages have been handled.
        Assert.True(await client.Join(guild));
        server.Time.Advance(TimeSpan.FromSeconds(11));
        await client.Say("later\n\ron");
        Assert.Equal("later  on", await Hear(client));
    }

    [Fact]
    public async Task Only_clients_that_stopped_responding_are_disconnected()
    {
        await using var server = await Start();
        var (admin, member) = (await server.NewPlayer(), await server.NewPlayer());
        var guild = await CreateGuild(admin, member);
        using var awake = await ChatClient.Connect(admin);
        using var silent = await ChatClient.Connect(member);
        await awake.Join(guild);
        await silent.Join(guild);
        server.Time.Advance(TimeSpan.FromSeconds(20));
        await awake.Say("Hello?");
        Assert.Equal("Hello?", await Hear(awake));

        server.Time.Advance(TimeSpan.FromSeconds(10));
        await server.RunPeriodicWork();

        // A message on its way may be lost with the connection.
        Assert.Null(await Hear(silent) is "Hello?" ? await Hear(silent) : null);
        await awake.Say("Pity.");
        Assert.Equal("Pity.", await Hear(awake));
    }

    [Fact]
    public async Task Nobody_can_connect_without_a_login()
    {
        await using var server = await Start();
        var stranger = server.Stranger();
        stranger.Token = "0123";
        await Assert.ThrowsAsync<System.Net.WebSockets.WebSocketException>(() => ChatClient.Connect(stranger));
        Assert.Equal(400, (await (await server.NewPlayer()).Get("/socket.io/?EIO=4&transport=polling")).Status);
    }

    static async Task<string?> Hear(ChatClient client) => await client.NextMessage() is { } message ? Text(message, "message") : null;

    static string? Text(JsonElement element, string name) => element.GetProperty(name).GetString();
}
