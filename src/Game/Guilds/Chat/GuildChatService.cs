namespace Brindlefog;

/// <summary>The chat of the player's guild. <see cref="Messages"/> is updated live, and is a new list after a change of guild.</summary>
public sealed class GuildChatService : Model
{
    /// <summary>The server refuses longer messages.</summary>
    public const int MaxMessageLength = 500;

    const int MaxMessages = 150;

    readonly GuildService guilds;
    readonly GuildChatConfig config;
    readonly PalomirBackend backend;
    readonly Func<DateTime> getNow;
    readonly ChatService chat;
    readonly Queue<DateTime> recentSendTimes = [];
    DateTime blockedUntil;

    internal GuildChatService(GuildService guilds, GuildChatConfig config, PalomirBackend backend, Func<DateTime> getNow)
    {
        (this.guilds, this.config, this.backend, this.getNow) = (guilds, config, backend, getNow);
        chat = own(new ChatService(backend));
        chat.OnMessageReceived += Receive;
        chat.OnRefused += () => guilds.Refresh().Forget();
        observe(chat, its => IsConnected = its.IsConnected);
    }

    public event Action? OnMessageSent;

    public enum SendMessageResult
    {
        Success = 0,
        Failed_MessageWasEmpty = 1,
        Failed_ToManyMessagesInShortTime = 2,

        /// <summary>There is no connection, or the server didn't accept the message.</summary>
        Failed_NotConnected = 3,
    }

    /// <summary>When it becomes true, the history is loaded, with the messages missed meanwhile.</summary>
    public bool IsConnected
    {
        get;
        private set
        {
            if (!setProperty(ref field, value))
                return;
            IsHistoryLoaded = false;
            if (value)
                LoadHistory(Messages).Forget();
        }
    }

    /// <summary>Oldest first.</summary>
    public ObservableList<ChatMessage> Messages { get; private set => setProperty(ref field, value); } = [];

    /// <summary>Whether the earlier messages are loaded. Until then an empty list doesn't mean an empty chat.</summary>
    public bool IsHistoryLoaded { get; private set => setProperty(ref field, value); }

    /// <summary>Set by live messages of other players, not by the history.</summary>
    public bool HasUnreadMessages { get; private set => setProperty(ref field, value); }

    public void MarkAllUnreadMessagesAsRead() => HasUnreadMessages = false;

    /// <param name="text">Sent unchanged.</param>
    public async Task<SendMessageResult> SendChatMessage(string text)
    {
        if (!IsConnected)
            return SendMessageResult.Failed_NotConnected;
        if (!PlainText.IsVisible(text))
            return SendMessageResult.Failed_MessageWasEmpty;
        if (BlockIfTooManyMessages())
            return SendMessageResult.Failed_ToManyMessagesInShortTime;
        recentSendTimes.Enqueue(getNow());
        if (!await chat.SendChatMessage(text))
            return SendMessageResult.Failed_NotConnected;
        SafeInvoker.Run(OnMessageSent, nameof(OnMessageSent));
        return SendMessageResult.Success;
    }

    /// <returns>The address of a page where the player can add details; null if there is none.</returns>
    public async Task<string?> ReportChatMessage(string messageId) =>
        guilds.MyGuild is { } guild && await backend.ReportChatMessage(guild.Id, messageId) is { Link.Length: > 0 } response ? response.Link : null;

    internal void Update(double seconds) => chat.Update(seconds);

    /// <summary>Joins the chat of the player's current guild, or leaves the old one if there is none.</summary>
    internal void JoinGuildChat()
    {
        Messages = [];
        HasUnreadMessages = false;
        chat.JoinRoom(guilds.MyGuild?.Id);
    }

    /// <summary>Blocks the player for a while after too many messages. Returns whether the player is blocked.</summary>
    bool BlockIfTooManyMessages()
    {
        var now = getNow();
        if (blockedUntil > now)
            return true;
        while (recentSendTimes.TryPeek(out var oldest) && (now - oldest).TotalSeconds > config.SpamObservationTimeSpanInSeconds)
            recentSendTimes.Dequeue();
        // The limit is for the messages before this one, so one more is allowed.
        if (recentSendTimes.Count <= config.MaxAllowedMessagesInObservationTimeframe)
            return false;
        recentSendTimes.Clear();
        blockedUntil = now.AddSeconds(config.SpamBlockDurationInSeconds);
        return true;
    }

    /// <summary>If the server doesn't answer, it disconnects, because reconnecting loads the history again. Otherwise messages would be missing.</summary>
    async Task LoadHistory(ObservableList<ChatMessage> messages)
    {
        var response = await backend.GetChatHistory(guilds.MyGuild!.Id, MaxMessages);
        foreach (var message in response.Messages)
            Add(messages, message);
        // The player has changed the guild meanwhile.
        if (messages != Messages)
            return;
        if (response.IsSuccess)
            IsHistoryLoaded = true;
        else if (response.IsOutcomeUnknown && !IsHistoryLoaded)
            chat.Disconnect();
    }

    void Receive(ChatMessage message)
    {
        Add(Messages, message);
        if (message.UserID != guilds.UserId)
            HasUnreadMessages = true;
    }

    /// <summary>Inserts by time and skips duplicates, because the history may contain messages that also came live.</summary>
    static void Add(ObservableList<ChatMessage> messages, ChatMessage message)
    {
        var index = messages.Count;
        while (index > 0 && messages[index - 1].CreatedAt >= message.CreatedAt)
        {
            if (messages[--index].MessageID == message.MessageID)
                return;
        }
        messages.Insert(index, message);
        if (messages.Count > MaxMessages)
            messages.RemoveAt(0);
    }
}
