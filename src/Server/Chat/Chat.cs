/*
 * Runs the guild chat from the socket to the database and back. Connect registers a connection
 * with ChatRooms and lets it listen, and Handle answers each packet, sets the room on a join, or
 * queues a message through Say. One task, started by the constructor, takes messages from the
 * queue in batches, stores each batch in one write, then broadcasts, acknowledges and completes
 * each message. DisposeAsync closes the queue and waits for that task.
 */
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
    const int MaxMessageLength = 500;
    const int MaxHistoryLength = 200;
    const int MaxBatchSize = 256;

    readonly Database database;
    readonly ChatRooms rooms;
    readonly GuildRulesCache rulesCache;
    readonly TimeProvider time;
    readonly Uptime uptime;
    readonly ILogger<Chat> log;
    /// <summary>
    /// StoreAndBroadcast must remain the only reader, as SingleReader promises. The queue has no
    /// bound of its own, but a connection waits for its message to complete before it reads on, so
    /// it has one message in here at most.
    /// </summary>
    readonly Channel<IncomingMessage> incomingMessages = Channel.CreateUnbounded<IncomingMessage>(new UnboundedChannelOptions { SingleReader = true });
    readonly Task processing;

    public Chat(Database database, ChatRooms rooms, GuildRulesCache rulesCache, TimeProvider time, Uptime uptime, ILogger<Chat> log)
    {
        (this.database, this.rooms, this.rulesCache, this.time, this.uptime, this.log) = (database, rooms, rulesCache, time, uptime, log);
        // Must come last: the task runs on this thread until its first wait, and uses the fields
        // set above.
        processing = StoreAndBroadcast();
    }

    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/socket.io/", (HttpContext http, Caller caller, Chat chat) => chat.Connect(http, caller));
        routes.MapGet("/chat/{room}/all", (string room, int? limit, DateTimeOffset? offset, Caller caller, Chat chat) =>
            chat.GetHistory(caller, room, limit ?? MaxHistoryLength, offset));
        routes.MapPost("/chat/{room}/{message:long}/report", (string room, long message, Caller caller, IdempotentWrites writes, Chat chat) =>
            chat.Report(caller, writes, room, message));
    }

    public async ValueTask DisposeAsync()
    {
        // Messages already queued are still stored, because the reader's loop ends only when the
        // queue is both closed and empty. Later ones fail in TryWrite and are dropped without an
        // acknowledgement.
        incomingMessages.Writer.TryComplete();
        await processing;
    }

    async Task Connect(HttpContext http, Caller caller)
    {
        if (!http.WebSockets.IsWebSocketRequest || http.Request.Query["EIO"] != "4" || http.Request.Query["transport"] != "websocket")
            throw ApiException.BadRequest("The chat needs a WebSocket with EIO=4 and transport=websocket.");
        // Checked before the socket is accepted, while the refusal can still be an ordinary HTTP
        // response.
        database.Read(db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            return true;
        });

        using var socket = await http.WebSockets.AcceptWebSocketAsync();
        using var connection = new ChatConnection(socket, caller.Player, uptime);
        var id = http.TraceIdentifier;
        // Queued before the connection joins the rooms, so that no ping or broadcast can get ahead
        // of it. It is sent once Listen starts.
        connection.Send(Packet.Open(id, ChatRooms.PingInterval, ChatRooms.PingTimeout, ChatConnection.MaxPacketSize));
        // Aborts the player's longest idle connections if there would otherwise be more than five.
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

    /// <summary>
    /// Pong needs no case, since Listen has already noted the time of arrival, and Listen itself
    /// ends on Disconnect. Unknown packets are ignored.
    /// </summary>
    Task Handle(ChatConnection connection, string id, Packet packet)
    {
        switch (packet.Kind)
        {
            case PacketKind.Connect:
                connection.Send(Packet.Connected(id));
                break;
            case PacketKind.ConnectToOtherNamespace:
                connection.Send(Packet.UnknownNamespace);
                break;
            // A malformed event gives null, which doesn't match the pattern, so it is dropped
            // without an acknowledgement.
            case PacketKind.Event when ParseEvent(packet.Data) is var (name, text):
                // If the inner JSON can't be read, the room or message is null. A join then leaves
                // the connection without a room, and a message is refused in Store.
                if (name == "join")
                    Join(connection, ParseJson<RoomText>(text)?.Room, packet.AckId);
                else if (name == "message")
                    return Say(new(connection, ParseJson<MessageText>(text)?.Message, packet.AckId));
                break;
        }
        return Task.CompletedTask;
    }

    /// <summary>
    /// Completes when the message is stored or refused. Until then nothing more is read from this connection, so that one player's
    /// flood of messages doesn't delay those of others.
    /// </summary>
    Task Say(IncomingMessage message) => incomingMessages.Writer.TryWrite(message) ? message.Completion.Task : Task.CompletedTask;

    /// <summary>Players can only join the room of their own guild.</summary>
    void Join(ChatConnection connection, string? room, int? ackId)
    {
        // A failed join also takes the connection out of the room it was in before.
        connection.Room = HasAccess() ? room : null;

        // Check again, because the player may have been kicked from the guild in between, and nothing else would notice it.
        if (!HasAccess())
            connection.Room = null;
        // For example, a join sent as 427[...] has the id 7 and is answered with 437[true] or
        // 437[false].
        if (ackId is { } id)
            connection.Send(Packet.Ack(id, connection.Room is not null));

        // The class name is needed because this local function hides the static method.
        bool HasAccess() => database.Read(db => Chat.HasAccess(db, connection.Player, room));
    }

    async Task StoreAndBroadcast()
    {
        var batch = new List<IncomingMessage>();
        while (await incomingMessages.Reader.WaitToReadAsync())
        {
            // The count is tested first, so that no message is taken from the queue without a
            // place in the batch. What is left waits for the next round.
            while (batch.Count < MaxBatchSize && incomingMessages.Reader.TryRead(out var next))
                batch.Add(next);
            List<byte[]?> packets;
            try
            {
                // One write for the whole batch. Store runs in queue order, so the spam check sees
                // the messages stored earlier in the same batch.
                packets = await database.Write(db => batch.ConvertAll(message => Store(db, message)));
            }
            catch (Exception exception)
            {
                // The loop must survive a failed write, or waiting connections would never read
                // again. All messages of the batch count as refused.
                LogLost(exception, batch.Count);
                packets = batch.ConvertAll(_ => (byte[]?)null);
            }

            foreach (var (message, packet) in batch.Zip(packets))
            {
                // The room can't be null here, because Store refuses messages without one.
                if (packet is not null)
                    rooms.Broadcast(message.Room!, packet);
                if (message.AckId is { } id)
                    message.Connection.Send(Packet.Ack(id, packet is not null));
                // Lets the connection read its next packet, so it comes after the acknowledgement.
                message.Completion.SetResult();
            }
            batch.Clear();
        }
    }

    /// <returns>The packet for the room, or null if the message was refused.</returns>
    byte[]? Store(Connection db, IncomingMessage message)
    {
        var (player, now) = (message.Connection.Player, time.GetUtcNow());
        // The length is that of the text as received. Access is checked again here, since the
        // player may have left the guild while the message was queued.
        if (message.Text is not { Length: <= MaxMessageLength } text || !PlainText.IsVisible(text) || !HasAccess(db, player, message.Room))
            return null;

        // One more than games allow, because messages can arrive closer together than they were sent.
        if (rulesCache.Newest?.Guilds.ChatConfig is { } limits)
        {
            var span = TimeSpan.FromSeconds(limits.SpamObservationTimeSpanInSeconds);
            // This message isn't stored yet and doesn't count itself. With a limit of 5, a count
            // of 6 still passes and 7 is refused.
            if (ChatMessages.CountRecent(db, message.Room!, player, span, now) > limits.MaxAllowedMessagesInObservationTimeframe + 1)
                return null;
        }
        // The packet is read back from the database, so it carries the stored time, which can be
        // later than now.
        return ChatMessages.CreatePacket(db, ChatMessages.Add(db, message.Room!, player, PlainText.ToOneLine(text), now));
    }

    JsonResponse GetHistory(Caller caller, string room, int limit, DateTimeOffset? before) => JsonResponse.Of(database.Read(db =>
    {
        SocialBan.ThrowIfBanned(db, caller.Player);
        Guild.Get(db, room, caller.Player);
        // The lower bound matters: SQLite takes a negative LIMIT as no limit at all. So -5 becomes
        // 0, and 1000 becomes 200.
        return new { messages = ChatMessages.Last(db, room, Math.Clamp(limit, 0, MaxHistoryLength), before) };
    }));

    async Task<JsonResponse> Report(Caller caller, IdempotentWrites writes, string room, long messageId)
    {
        // Set inside the write and read after it, so the report is logged only if the write ran
        // here and found the message.
        int? author = null;
        var response = await writes.Once(caller, db =>
        {
            SocialBan.ThrowIfBanned(db, caller.Player);
            Guild.Get(db, room, caller.Player);
            author = ChatMessages.Report(db, room, messageId, caller.Player, time.GetUtcNow())
                ?? throw ApiException.NotFound("There is no such message.");
            return new { status = "reported", error = "", link = "" };
        });
        if (author is { } player)
            LogReport(messageId, player, caller.Player);
        return response;
    }

    /// <summary>
    /// Without the null test, a player in no guild would have access to a null room, because null
    /// equals null.
    /// </summary>
    static bool HasAccess(Connection db, int player, string? room) =>
        room is not null && Member.Find(db, player)?.Guild == room && !SocialBan.IsBanned(db, player);

    /// <summary>Both kinds of events have one argument: a string that contains a JSON object.</summary>
    static (string Name, string Text)? ParseEvent(JsonElement data) =>
        data.ValueKind == JsonValueKind.Array && data.GetArrayLength() == 2 && data[0].ValueKind == JsonValueKind.String && data[1].ValueKind == JsonValueKind.String
            ? (data[0].GetString()!, data[1].GetString()!)
            : null;

    /// <summary>
    /// Null stands for invalid JSON, for a member of the wrong type and for the JSON literal null.
    /// </summary>
    static T? ParseJson<T>(string text) where T : class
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

    /// <summary>
    /// Created on arrival, so the room is kept even if LeaveRoom resets the connection's room while
    /// the message is queued.
    /// </summary>
    sealed record IncomingMessage(ChatConnection Connection, string? Text, int? AckId)
    {
        /// <summary>The player's room when the message arrived.</summary>
        public string? Room { get; } = Connection.Room;

        /// <summary>
        /// Without this option, SetResult could run the connection's next steps inside the queue's
        /// loop and hold up everybody's messages.
        /// </summary>
        public TaskCompletionSource Completion { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }
}
