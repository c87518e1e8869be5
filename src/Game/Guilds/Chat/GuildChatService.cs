namespace Brindlefog;

/// <summary>
/// The chat of the player's guild. A screen shows <see cref="Messages"/>, which are a new list in another guild and grow by
/// themselves.
/// </summary>
public sealed class GuildChatService : Model
{
    /// <summary>The server takes no longer ones.</summary>
    public const int LongestMessage = 500;

    const int MostMessages = 150;

    readonly GuildService guilds;
    readonly GuildChatConfig config;
    readonly PalomirBackend backend;
    readonly Func<DateTime> getNow;
    readonly ChatService chat;
    readonly Queue<DateTime> recentMessages = [];
    DateTime blockedUntil;

    internal GuildChatService(GuildService guilds, GuildChatConfig config, PalomirBackend backend, Func<DateTime> getNow)
    {
        (this.guilds, this.config, this.backend, this.getNow) = (guilds, config, backend, getNow);
        chat = own(new ChatService(backend));
        chat.OnMessageReceived += Receive;
        chat.OnRefused += () => guilds.Refresh().Forget();
        follow(chat, its => IsConnected = its.IsConnected);
    }

    /// <summary>Raised after the player has said something.</summary>
    public event Action? OnMessageSent;

    public enum SendMessageResult
    {
        Success = 0,
        Failed_MessageWasEmpty = 1,
        Failed_ToManyMessagesInShortTime = 2,

        /// <summary>Nobody has heard it.</summary>
        Failed_NotConnected = 3,
    }

    /// <summary>Whether the others hear this player now. What was said meanwhile is fetched when it becomes true.</summary>
    public bool IsConnected
    {
        get;
        private set
        {
            if (!setProperty(ref field, value))
                return;
            KnowsHistory = false;
            if (value)
                Catch(Messages).Forget();
        }
    }

    /// <summary>In the order in which they were said.</summary>
    public ObservableList<ChatMessage> Messages { get; private set => setProperty(ref field, value); } = [];

    /// <summary>Whether all is known that was said before. Until then an empty list means nothing.</summary>
    public bool KnowsHistory { get; private set => setProperty(ref field, value); }

    /// <summary>Whether somebody else has said something since the player last looked.</summary>
    public bool HasUnreadMessages { get; private set => setProperty(ref field, value); }

    public void MarkAllUnreadMessagesAsRead() => HasUnreadMessages = false;

    /// <param name="text">Goes out as it is typed.</param>
    public async Task<SendMessageResult> SendChatMessage(string text)
    {
        if (!IsConnected)
            return SendMessageResult.Failed_NotConnected;
        if (!PlainText.IsVisible(text))
            return SendMessageResult.Failed_MessageWasEmpty;
        if (HasSendToManyMessagesRecently())
            return SendMessageResult.Failed_ToManyMessagesInShortTime;
        recentMessages.Enqueue(getNow());
        if (!await chat.SendChatMessage(text))
            return SendMessageResult.Failed_NotConnected;
        Guard.Run(OnMessageSent, nameof(OnMessageSent));
        return SendMessageResult.Success;
    }

    /// <returns>Where the player can say more about it; nothing when there is no such place.</returns>
    public async Task<string?> ReportChatMessage(string messageId) =>
        guilds.MyGuild is { } guild && await backend.ReportChatMessage(guild.Id, messageId) is { Link.Length: > 0 } answer ? answer.Link : null;

    internal void Update(double seconds) => chat.Update(seconds);

    internal void JoinGuildChat()
    {
        Messages = [];
        HasUnreadMessages = false;
        chat.JoinRoom(guilds.MyGuild?.Id);
    }

    /// <summary>Whoever goes beyond the limit is silent for a while.</summary>
    bool HasSendToManyMessagesRecently()
    {
        var now = getNow();
        if (blockedUntil > now)
            return true;
        while (recentMessages.TryPeek(out var oldest) && (now - oldest).TotalSeconds > config.SpamObservationTimeSpanInSeconds)
            recentMessages.Dequeue();
        if (recentMessages.Count <= config.MaxAllowedMessagesInObservationTimeframe)
            return false;
        recentMessages.Clear();
        blockedUntil = now.AddSeconds(config.SpamBlockDurationInSeconds);
        return true;
    }

    /// <summary>Without an answer it begins anew, so that nothing is missing in the middle.</summary>
    async Task Catch(ObservableList<ChatMessage> messages)
    {
        var answer = await backend.GetChatHistory(guilds.MyGuild!.Id, MostMessages);
        foreach (var message in answer.Messages)
            Add(messages, message);
        if (messages != Messages)
            return;
        if (answer.IsSuccess)
            KnowsHistory = true;
        else if (answer.IsUndecided && !KnowsHistory)
            chat.HangUp();
    }

    void Receive(ChatMessage message)
    {
        Add(Messages, message);
        if (message.UserID != guilds.UserId)
            HasUnreadMessages = true;
    }

    /// <summary>What comes live may be in the history as well.</summary>
    static void Add(ObservableList<ChatMessage> messages, ChatMessage message)
    {
        var place = messages.Count;
        while (place > 0 && messages[place - 1].CreatedAt >= message.CreatedAt)
        {
            if (messages[--place].MessageID == message.MessageID)
                return;
        }
        messages.Insert(place, message);
        if (messages.Count > MostMessages)
            messages.RemoveAt(0);
    }
}
