using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Extensions.DependencyInjection;
using SocketIOClient;
using SocketIOClient.Common;
using SocketIOClient.Protocol.WebSocket;

namespace Brindlefog;

/// <summary>The connection to one chat room. Reconnects by itself, with the token and the room that are current then.</summary>
public sealed class ChatService(PalomirBackend backend) : Model
{
    /// <summary>Seconds without a ping or an event from the server after which the connection counts as lost. The server pings more often.</summary>
    const double MaxSilence = 30;

    /// <summary>Seconds to wait for the server's acknowledgement. Without it the connection counts as lost.</summary>
    const double AckTimeout = 5;

    /// <summary>Seconds until the next attempt to connect. Doubled after each failure.</summary>
    const double MinRetryDelay = 2, MaxRetryDelay = 60;

    readonly PushNotificationService push = new();
    SocketIO? socket;
    string? room;
    double secondsOfSilence;
    double retryDelay = MinRetryDelay;
    double secondsToNextAttempt;

    /// <summary>Raised for every message in the room, including the player's own.</summary>
    public event Action<ChatMessage>? OnMessageReceived;

    /// <summary>
    /// Raised when the server doesn't let the player in, refuses a message, or has removed the player from the room. The player
    /// may no longer be in that guild.
    /// </summary>
    public event Action? OnRefused;

    /// <summary>Whether the player has joined the room. Until then no message can be sent.</summary>
    public bool IsConnected { get; private set => setProperty(ref field, value); }

    /// <param name="newRoom">Null to leave the current room.</param>
    public void JoinRoom(string? newRoom)
    {
        if (newRoom == room || backend.Host.Length == 0)
            return;
        Disconnect();
        (room, retryDelay) = (newRoom, MinRetryDelay);
        push.UnregisterFromAllTopics();
        if (room is null)
            return;
        push.RegisterToTopic(backend.ChatNotificationTopicPrefix + room);
        Connect().Forget();
    }

    /// <summary>Call once per frame.</summary>
    public void Update(double seconds)
    {
        if (room is null)
            return;
        if (socket is not null)
        {
            secondsOfSilence += seconds;
            if (secondsOfSilence > MaxSilence)
                Disconnect();
        }
        else if ((secondsToNextAttempt -= seconds) <= 0)
        {
            Connect().Forget();
        }
    }

    /// <returns>Whether the server has accepted the message.</returns>
    public Task<bool> SendChatMessage(string text) =>
        IsConnected ? Emit(socket!, "message", new MessageText(text)) : Task.FromResult(false);

    /// <summary>Closes the connection. <see cref="Update"/> opens a new one after a while, unless the player has left the room.</summary>
    public void Disconnect()
    {
        var closed = socket;
        socket = null;
        IsConnected = false;
        secondsToNextAttempt = retryDelay;
        retryDelay = Math.Min(2 * retryDelay, MaxRetryDelay);
        // Disposing can block until the client notices that the server is gone.
        if (closed is not null)
            Task.Run(closed.Dispose).Forget();
    }

    protected override void onDispose() => JoinRoom(null);

    async Task Connect()
    {
        var (client, joinedRoom) = (CreateClient(), room!);
        (socket, secondsOfSilence) = (client, 0);
        try
        {
            await client.ConnectAsync();
            var hasJoined = await Emit(client, "join", new RoomText(joinedRoom));
            if (hasJoined)
                (IsConnected, retryDelay) = (true, MinRetryDelay);
            else if (socket == client)
                Disconnect();
        }
        catch (Exception exception)
        {
            Log.Info($"Can't connect to the chat: {exception.Message}");
            if (socket == client)
                Disconnect();
        }
    }

    /// <summary>
    /// Creates a client for the server, not connected yet. It raises its events on other threads, so they are posted to the main loop.
    /// The path is an option, because in the address it would name a Socket.IO namespace.
    /// </summary>
    SocketIO CreateClient()
    {
        var address = new Uri(backend.ChatServerURI);
        var loop = MainLoop.Current;
        var client = new SocketIO(
            new Uri(address.GetLeftPart(UriPartial.Authority)),
            new SocketIOOptions
            {
                Path = address.AbsolutePath,
                Transport = TransportProtocol.WebSocket,
                Reconnection = false,
                ConnectionTimeout = TimeSpan.FromSeconds(10),
                ExtraHeaders = new Dictionary<string, string> { ["Authorization"] = $"Bearer {backend.AuthToken}" },
            },
            services => services.AddSingleton(new WebSocketOptions { Proxy = HttpAccess.Proxy }));
        // Only resets secondsOfSilence.
        client.OnPing += (_, _) => Post(() => { });
        client.OnDisconnected += (_, _) => Post(Disconnect);
        client.On("message", received =>
        {
            var text = received.GetValue<JsonElement>(0).GetRawText();
            Post(() => Receive(text));
            return Task.CompletedTask;
        });
        client.On("out", _ =>
        {
            // Update reconnects, which succeeds if the player still belongs to the guild.
            Post(() =>
            {
                Disconnect();
                SafeInvoker.Run(OnRefused, nameof(OnRefused));
            });
            return Task.CompletedTask;
        });
        return client;

        void Post(Action handler) => loop.Post(
            _ =>
            {
                if (socket != client)
                    return;
                secondsOfSilence = 0;
                handler();
            },
            null);
    }

    /// <summary>Returns whether the server has accepted the event. Without an acknowledgement the connection is closed.</summary>
    async Task<bool> Emit(SocketIO client, string name, object content)
    {
        var acknowledgement = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            await client.EmitAsync(name, [JsonSerializer.Default.Serialize(content)], response =>
            {
                acknowledgement.TrySetResult(response.GetValue<bool>(0));
                return Task.CompletedTask;
            });
        }
        catch (Exception exception)
        {
            Log.Info($"Lost the connection to the chat: {exception.Message}");
            acknowledgement.TrySetCanceled();
        }
        var deadline = MainLoop.Current.RealTime + AckTimeout;
        await MainLoop.Current.Until(() => acknowledgement.Task.IsCompleted || socket != client || MainLoop.Current.RealTime > deadline);
        if (socket != client)
            return false;
        if (!acknowledgement.Task.IsCompletedSuccessfully)
            Disconnect();
        else if (!acknowledgement.Task.Result)
            SafeInvoker.Run(OnRefused, nameof(OnRefused));
        return acknowledgement.Task is { IsCompletedSuccessfully: true, Result: true };
    }

    void Receive(string text)
    {
        try
        {
            OnMessageReceived?.Invoke(JsonSerializer.Default.Deserialize<ChatMessage>(text)!);
        }
        catch (JsonException exception)
        {
            Log.Warning($"Received an unreadable chat message: {exception.Message}");
        }
    }

    sealed record RoomText([property: JsonPropertyName("room")] string Room);

    sealed record MessageText([property: JsonPropertyName("message")] string Message);
}
