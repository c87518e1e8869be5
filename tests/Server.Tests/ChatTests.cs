/*
 * Tests the chat of a guild through real WebSocket connections to a server that every test starts
 * for itself. Players log in over HTTP, found or join a guild, connect a `ChatClient`, join the
 * guild's room and then talk. What was refused is mostly shown indirectly, by the next message
 * that arrives or by the history read over HTTP. Time passes only as far as a test advances
 * `server.Time`, so limits that depend on time are reached without waiting.
 */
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
        // The name is set before anything is said, because the message is expected to carry it in
        // `userProfile`.
        await admin.Post("/players/self/public-profile-data", """{"publicProfileData":{"name":"Lady Turnip"}}""");
        var guild = await CreateGuild(admin, member);

        var cancellation = TestContext.Current.CancellationToken;
        // Carries messages from the library's callback to the test. It is unbounded, so the
        // callback never has to wait for the test to read.
        var received = Channel.CreateUnbounded<JsonElement>();
        using var client = new SocketIO(new Uri(server.Address), new SocketIOOptions
        {
            Transport = TransportProtocol.WebSocket,
            ExtraHeaders = new Dictionary<string, string> { ["Authorization"] = $"Bearer {admin.Token}" },
        });
        client.On("message", async message => await received.Writer.WriteAsync(message.GetValue<JsonElement>(0), cancellation));
        await client.ConnectAsync(cancellation);
        // The answer to "join" comes in a callback, so this turns it into something to await.
        // Nothing may be sent before it is true, as the room would not be joined yet.
        var joined = new TaskCompletionSource<bool>();
        await client.EmitAsync("join", [JsonSerializer.Serialize(new { room = guild })], response =>
        {
            joined.SetResult(response.GetValue<bool>(0));
            return Task.CompletedTask;
        }, cancellation);
        Assert.True(await joined.Task);

        // The server ignores the sender and the room in the packet.
        var packet = new { messageID = (string?)null, userID = member.Id, room = "elsewhere", message = " Who ate \"it\"? <b>" };
        // The packet is sent by the admin but names the member and another room. The values
        // expected below are the admin's ID and the guild, taken from the connection instead of
        // the packet. Quotes, angle brackets and the spaces at the start must come through
        // unchanged.
        await client.EmitAsync("message", [JsonSerializer.Serialize(packet)], cancellation);

        var message = await received.Reader.ReadAsync(cancellation);
        Assert.Equal(
            (admin.Id, guild, " Who ate \"it\"? <b>", "Lady Turnip", server.Time.Now.UtcDateTime),
            (Text(message, "userID"), Text(message, "room"), Text(message, "message"),
                Text(message.GetProperty("userProfile"), "name"), message.GetProperty("timestamp").GetDateTime()));
        // Read by the other player, the stored message must be the same JSON as the one delivered
        // live, and the only one.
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
        // Players 0 to 2 are in the guild and player 3 is not, which gives the three true answers
        // and the false one below.
        var guild = await CreateGuild(players[0], players[1], players[2]);
        var clients = await Task.WhenAll(players.Select(ChatClient.Connect));
        var haveJoined = await Task.WhenAll(clients.Select(client => client.Join(guild)));
        Assert.Equal([true, true, true, false], haveJoined);

        // If the outsider's text got through, it would turn up before "one" or in the history at
        // the end.
        await clients[3].Say("Let me in!");
        await clients[0].Say("one");
        var received = await Task.WhenAll(clients.Take(3).Select(ReceiveText));
        Assert.Equal(["one", "one", "one"], received);

        await RequireSuccess(players[0].Post($"/guilds/{guild}/kickmember/{players[1].Id}", "{}"));
        // The refused join that follows also tells that this message has been dealt with, since
        // the server answers a join only after earlier messages of the connection.
        await clients[1].Say("I'm still here!");
        Assert.False(await clients[1].Join(guild));
        await server.Ban(players[2], Ban.Social);
        // Null instead of a message means that the connection has ended. It also shows that the
        // words of the kicked player were not delivered here first.
        Assert.Null(await clients[2].NextMessage());
        await clients[0].Say("two");
        Assert.Equal("two", await ReceiveText(clients[0]));
        var history = (await RequireSuccess(players[0].Get($"/chat/{guild}/all"))).GetProperty("messages").EnumerateArray();
        Assert.Equal(["one", "two"], history.Select(message => Text(message, "message")));
        foreach (var client in clients)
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
        // Nothing, only spaces, two characters that show nothing, and a text of 501 characters.
        foreach (var invalidText in (string[])["", "  ", "\u200b\u3164", new('x', 501)])
            await client.Say(invalidText);
        // Each packet breaks at a different depth: no event, an array cut off, no argument, a
        // number instead of a string, broken inner JSON, a text that is a number, half of a
        // surrogate pair, no packet at all, and a binary event without its count. None of them may
        // end the connection, which is used further on.
        string[] invalidPackets =
        [
            "42", "42[", """42["message"]""", """42["message",7]""", """42["message","{"]""", """42["message","{\"message\":7}"]""",
            """42["message","{\"message\":\"\\ud800\"}"]""", "nonsense", "45-[]",
        ];
        foreach (var packet in invalidPackets)
            await client.Send(packet);

        // Nine are sent at the same moment of the server's clock and five are accepted. The 13
        // invalid ones before them don't use up this allowance. That 6 to 9 were dropped is seen
        // at the end, where the next text received is the later one.
        for (var count = 1; count <= 9; count++)
            await client.Say($"{count}");
        foreach (var text in (string[])["1", "2", "3", "4", "5"])
            Assert.Equal(text, await ReceiveText(client));

        // Join is answered only after all earlier messages have been handled.
        Assert.True(await client.Join(guild));
        server.Time.Advance(TimeSpan.FromSeconds(11));
        // A line feed and a carriage return become one space each, hence two spaces in the
        // expected text.
        await client.Say("later\n\ron");
        Assert.Equal("later  on", await ReceiveText(client));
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
        // At 20 seconds one client speaks, and at 30 the periodic work looks for silent ones. By
        // then `awake` was last heard 10 seconds ago and `silent` 30. Waiting for the message to
        // come back makes sure that the server has counted it before the clock moves on.
        server.Time.Advance(TimeSpan.FromSeconds(20));
        await awake.Say("Hello?");
        Assert.Equal("Hello?", await ReceiveText(awake));

        server.Time.Advance(TimeSpan.FromSeconds(10));
        await server.RunPeriodicWork();

        // The message may still arrive, or be lost with the connection.
        if (await ReceiveText(silent) is { } text)
            Assert.Equal(("Hello?", null), (text, await ReceiveText(silent)));
        await awake.Say("Pity.");
        Assert.Equal("Pity.", await ReceiveText(awake));
    }

    [Fact]
    public async Task The_sixth_connection_of_a_player_replaces_the_one_that_was_idle_for_longest()
    {
        await using var server = await Start();
        var player = await server.NewPlayer();
        var guild = await CreateGuild(player);
        using var idle = await ChatClient.Connect(player);
        // Makes the first connection older than the other five, so that it is clear which one has
        // been idle for longest.
        server.Time.Advance(TimeSpan.FromSeconds(5));
        var active = new List<ChatClient>();
        for (var count = 0; count < 5; count++)
            active.Add(await ChatClient.Connect(player));

        // Joining proves that the connection is still open, so none of the five newer ones was
        // given up for the sixth.
        foreach (var client in active)
        {
            Assert.True(await client.Join(guild));
            client.Dispose();
        }
        Assert.Null(await idle.NextMessage());
    }

    [Fact]
    public async Task Nobody_can_connect_without_a_login()
    {
        await using var server = await Start();
        var stranger = server.Stranger();
        stranger.Token = "0123";
        // The token was not issued by a login, so the handshake itself fails. The request below
        // has a valid login but asks for polling, which is refused because only WebSocket is
        // offered.
        await Assert.ThrowsAsync<System.Net.WebSockets.WebSocketException>(() => ChatClient.Connect(stranger));
        Assert.Equal(400, (await (await server.NewPlayer()).Get("/socket.io/?EIO=4&transport=polling")).Status);
    }

    /// <summary>
    /// Null if the connection ended before another message came.
    /// </summary>
    static async Task<string?> ReceiveText(ChatClient client) => await client.NextMessage() is { } message ? Text(message, "message") : null;

    static string? Text(JsonElement element, string name) => element.GetProperty(name).GetString();
}
