using System.Text.Json;
using System.Text.Json.Serialization;
using System.Threading.Channels;

namespace Brindlefog.Server;

/// <summary>
/// The guild chat: a web socket for new messages, and routes for the history and for reports. All messages go through one queue
/// into the database and then to the players, so that everybody receives them in the stored order.
/// </summary>
sealed partial class Chat : IAsyncDisposable
{
    const int LongestMessage = 500;
    const int LongestHistory = 200;
    const int MostAtOnce = 256;

    readonly Database database;
    readonly ChatRooms rooms;
    readonly GuildRulesCache rulesCache;
    readonly TimeProvider time;
    readonly Uptime uptime;
    readonly ILogger<Chat> log;
    readonly Channel<Said> line = Channel.CreateUnbounded<Said>(new UnboundedChannelOptions { SingleReader = true });
    readonly Task keeping;

    public Chat(Database database, ChatRooms rooms, GuildRulesCache rulesCache, TimeProvider time, Uptime uptime, ILogger<Chat> log)
    {
        (this.database, this.rooms, this.rulesCache, this.time, this.uptime, this.log) = (database, rooms, rulesCache, time, uptime, log);
        keeping = KeepAndTell();
    }

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/socket.io/", (HttpContext http, Caller caller, Chat chat) => chat.Connect(http, caller));
        routes.MapGet("/chat/{room}/all", (string room, int? limit, DateTimeOffset? offset, Caller caller, Chat chat) =>
            chat.History(caller, room, limit ?? LongestHistory, offset));
        routes.MapPost("/chat/{room}/{message:long}/report", (string room, long message, Caller caller, IdempotentWrites writes, Chat chat) =>
            chat.Report(caller, writes, room, message));
    }

    public async ValueTask DisposeAsync()
    {
        line.Writer.TryComplete();
        await keeping;
    }

    async Task Connect(HttpContext http, Caller caller)
    {
        if (!http.WebSockets.IsWebSocketRequest || http.Request.Query["EIO"] != "4" || http.Request.Query["transport"] != "websocket")
            throw ApiException.BadRequest("The chat needs a WebSocket with EIO=4 and transport=websocket.");
        database.Read(db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            return true;
        });

        using var socket = await http.WebSockets.AcceptWebSocketAsync();
        using var connection = new ChatConnection(socket, caller.Player, uptime);
        var id = http.TraceIdentifier;
        connection.Send(Packet.Open(id, ChatRooms.PingInterval, ChatRooms.PingTimeout, ChatConnection.LargestPacket));
        rooms.Add(connection);
        try
        {
            await connection.Listen(packet => Handle(connection, id, packet));
        }
        finally
        {
            rooms.Remove(connection);
        }
    }

    Task Handle(ChatConnection connection, string id, Packet packet)
    {
        switch (packet.Kind)
        {
            case PacketKind.Connect:
                connection.Send(Packet.Connected(id));
                break;
            case PacketKind.ConnectElsewhere:
                connection.Send(Packet.UnknownNamespace);
                break;
            case PacketKind.Event when Event(packet.Data) is var (name, text):
                if (name == "join")
                    Join(connection, Read<RoomText>(text)?.Room, packet.AckId);
                else if (name == "message")
                    return Say(new(connection, Read<MessageText>(text)?.Message, packet.AckId));
                break;
        }
        return Task.CompletedTask;
    }

    /// <summary>
    /// Completes when the message is stored or refused. Until then nothing more is read from this connection, so that a player who
    /// writes without end doesn't delay others.
    /// </summary>
    Task Say(Said said) => line.Writer.TryWrite(said) ? said.IsDecided.Task : Task.CompletedTask;

    /// <summary>Players can only join the room of their own guild.</summary>
    void Join(ChatConnection connection, string? room, int? answerTo)
    {
        connection.Room = MayHear() ? room : null;

        // Check again: nothing else notices a player who was thrown out of the guild in between.
        if (!MayHear())
            connection.Room = null;
        if (answerTo is { } number)
            connection.Send(Packet.Ack(number, connection.Room is not null));

        bool MayHear() => database.Read(db => Chat.MayHear(db, connection.Player, room));
    }

    async Task KeepAndTell()
    {
        var said = new List<Said>();
        while (await line.Reader.WaitToReadAsync())
        {
            while (said.Count < MostAtOnce && line.Reader.TryRead(out var next))
                said.Add(next);
            List<byte[]?> kept;
            try
            {
                kept = await database.Write(db => said.ConvertAll(message => Store(db, message)));
            }
            catch (Exception exception)
            {
                LogLost(exception, said.Count);
                kept = said.ConvertAll(_ => (byte[]?)null);
            }

            foreach (var (message, packet) in said.Zip(kept))
            {
                if (packet is not null)
                    rooms.Broadcast(message.Room!, packet);
                if (message.AnswerTo is { } number)
                    message.Connection.Send(Packet.Ack(number, packet is not null));
                message.IsDecided.SetResult();
            }
            said.Clear();
        }
    }

    /// <returns>The packet for the room, or null if the player may not say this, or not yet.</returns>
    byte[]? Store(Connection db, Said said)
    {
        var (player, now) = (said.Connection.Player, time.GetUtcNow());
        if (said.Text is not { Length: <= LongestMessage } text || !PlainText.IsVisible(text) || !MayHear(db, player, said.Room))
            return null;

        // One more than games allow, because messages can arrive closer together than they were sent.
        if (rulesCache.Newest?.Guilds.ChatConfig is { } limits
            && ChatMessages.CountSince(db, said.Room!, player, now.AddSeconds(-limits.SpamObservationTimeSpanInSeconds)) > limits.MaxAllowedMessagesInObservationTimeframe + 1)
            return null;
        return ChatMessages.Packet(db, ChatMessages.Add(db, said.Room!, player, PlainText.ToOneLine(text), now));
    }

    JsonResponse History(Caller caller, string room, int limit, DateTimeOffset? before) => JsonResponse.Of(database.Read(db =>
    {
        SocialBan.ThrowIfBanned(db, caller.Player);
        Guild.Get(db, room, caller.Player);
        return new { messages = ChatMessages.Last(db, room, Math.Clamp(limit, 0, LongestHistory), before) };
    }));

    async Task<JsonResponse> Report(Caller caller, IdempotentWrites writes, string room, long message)
    {
        int? reported = null;
        var response = await writes.Once(caller, db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            Guild.Get(db, room, caller.Player);
            reported = ChatMessages.Report(db, room, message, caller.Player, time.GetUtcNow()) ?? throw ApiException.NotFound("There is no such message.");
            return new { status = "reported", error = "", link = "" };
        });
        if (reported is { } player)
            LogReport(message, player, caller.Player);
        return response;
    }

    static bool MayHear(Connection db, int player, string? room) =>
        room is not null && Member.Find(db, player)?.Guild == room && !SocialBan.IsBanned(db, player);

    /// <summary>Both events have one argument: a string that contains a JSON object.</summary>
    static (string Name, string Text)? Event(JsonElement data) =>
        data.ValueKind == JsonValueKind.Array && data.GetArrayLength() == 2 && data[0].ValueKind == JsonValueKind.String && data[1].ValueKind == JsonValueKind.String
            ? (data[0].GetString()!, data[1].GetString()!)
            : null;

    static T? Read<T>(string text) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    [LoggerMessage(Level = LogLevel.Error, Message = "{Count} chat messages couldn't be saved")]
    partial void LogLost(Exception exception, int count);

    [LoggerMessage(Level = LogLevel.Warning, Message = "Message {Message} of player {Player} was reported by {Reporter}")]
    partial void LogReport(long message, int player, int reporter);

    sealed record RoomText([property: JsonPropertyName("room")] string? Room);

    sealed record MessageText([property: JsonPropertyName("message")] string? Message);

    sealed record Said(ChatConnection Connection, string? Text, int? AnswerTo)
    {
        /// <summary>The player's room when the message arrived.</summary>
        public string? Room { get; } = Connection.Room;

        public TaskCompletionSource IsDecided { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
