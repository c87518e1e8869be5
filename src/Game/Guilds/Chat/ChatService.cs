using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.Extensions.DependencyInjection;
using SocketIOClient;
using SocketIOClient.Common;
using SocketIOClient.Protocol.WebSocket;

namespace Brindlefog;

/// <summary>
/// The live line to one room of the chat. Whatever happens to it, it comes back by itself, with the login of that time and in
/// the room that is wanted then.
/// </summary>
public sealed class ChatService(PalomirBackend backend) : Model
{
    /// <summary>Seconds. The server makes itself heard more often, so whoever is silent for longer is gone.</summary>
    const double LongestSilence = 30;

    /// <summary>Seconds. Whoever doesn't answer in this time is gone, too.</summary>
    const double Patience = 5;

    /// <summary>Seconds before the next attempt, twice as many after each that failed.</summary>
    const double ShortestPause = 2, LongestPause = 60;

    readonly PushNotificationService push = new();
    SocketIO? line;
    string? room;
    double silence;
    double pause = ShortestPause;
    double untilNextAttempt;

    /// <summary>Raised for everything that is said in the room, by this player too.</summary>
    public event Action<ChatMessage>? OnMessageReceived;

    /// <summary>
    /// Raised when the server doesn't let the player in, or say something, or has put the player out: perhaps it isn't the player's
    /// room any more.
    /// </summary>
    public event Action? OnRefused;

    /// <summary>Whether the player is in the room. Until then nobody hears what is said here.</summary>
    public bool IsConnected { get; private set => setProperty(ref field, value); }

    /// <param name="wanted">None to hang up.</param>
    public void JoinRoom(string? wanted)
    {
        if (wanted == room || backend.Host.Length == 0)
            return;
        HangUp();
        (room, pause) = (wanted, ShortestPause);
        push.UnregisterFromAllTopics();
        if (room is null)
            return;
        push.RegisterToTopic(backend.ChatNotificationTopicPrefix + room);
        Connect().Forget();
    }

    /// <summary>Once a frame.</summary>
    public void Update(double seconds)
    {
        if (room is null)
            return;
        if (line is not null)
        {
            silence += seconds;
            if (silence > LongestSilence)
                HangUp();
        }
        else if ((untilNextAttempt -= seconds) <= 0)
        {
            Connect().Forget();
        }
    }

    /// <returns>Whether the others can read it now.</returns>
    public Task<bool> SendChatMessage(string text) =>
        IsConnected ? Emit(line!, "message", new MessageText(text)) : Task.FromResult(false);

    /// <summary>Ends the line. While a room is wanted there is soon another one.</summary>
    public void HangUp()
    {
        var over = line;
        line = null;
        IsConnected = false;
        untilNextAttempt = pause;
        pause = Math.Min(2 * pause, LongestPause);
        // It may take its time to notice that nobody is there.
        if (over is not null)
            Task.Run(over.Dispose).Forget();
    }

    protected override void onDispose() => JoinRoom(null);

    async Task Connect()
    {
        var (opened, wanted) = (Open(), room!);
        (line, silence) = (opened, 0);
        try
        {
            await opened.ConnectAsync();
            var isIn = await Emit(opened, "join", new RoomText(wanted));
            if (isIn)
                (IsConnected, pause) = (true, ShortestPause);
            else if (line == opened)
                HangUp();
        }
        catch (Exception exception)
        {
            Log.Info($"No way to the chat: {exception.Message}");
            if (line == opened)
                HangUp();
        }
    }

    /// <summary>The client calls back on threads of its own. It would take a path in the address for a part of the chat.</summary>
    SocketIO Open()
    {
        var address = new Uri(backend.ChatServerURI);
        var loop = MainLoop.Current;
        var opened = new SocketIO(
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
        opened.OnPing += (_, _) => Hear(() => { });
        opened.OnDisconnected += (_, _) => Hear(HangUp);
        opened.On("message", said =>
        {
            var text = said.GetValue<JsonElement>(0).GetRawText();
            Hear(() => Receive(text));
            return Task.CompletedTask;
        });
        opened.On("out", _ =>
        {
            // Whoever belongs to the guild all the same comes back in.
            Hear(() =>
            {
                HangUp();
                Guard.Run(OnRefused, nameof(OnRefused));
            });
            return Task.CompletedTask;
        });
        return opened;

        void Hear(Action what) => loop.Post(
            _ =>
            {
                if (line != opened)
                    return;
                silence = 0;
                what();
            },
            null);
    }

    /// <summary>The server says to each event whether it was of use. No answer comes from a line that is dead.</summary>
    async Task<bool> Emit(SocketIO to, string name, object content)
    {
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            await to.EmitAsync(name, [JsonSerializer.Default.Serialize(content)], said =>
            {
                answer.TrySetResult(said.GetValue<bool>(0));
                return Task.CompletedTask;
            });
        }
        catch (Exception exception)
        {
            Log.Info($"The way to the chat has just broken: {exception.Message}");
            answer.TrySetCanceled();
        }
        var end = MainLoop.Current.RealTime + Patience;
        await MainLoop.Current.Until(() => answer.Task.IsCompleted || line != to || MainLoop.Current.RealTime > end);
        if (line != to)
            return false;
        if (!answer.Task.IsCompletedSuccessfully)
            HangUp();
        else if (!answer.Task.Result)
            Guard.Run(OnRefused, nameof(OnRefused));
        return answer.Task is { IsCompletedSuccessfully: true, Result: true };
    }

    void Receive(string text)
    {
        try
        {
            OnMessageReceived?.Invoke(JsonSerializer.Default.Deserialize<ChatMessage>(text)!);
        }
        catch (JsonException exception)
        {
            Log.Warning($"Somebody said something unreadable: {exception.Message}");
        }
    }

    sealed record RoomText([property: JsonPropertyName("room")] string Room);

    sealed record MessageText([property: JsonPropertyName("message")] string Message);
}
