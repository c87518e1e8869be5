/*
 * Connects the guild chat service to the chat screen. Observers copy the service's messages,
 * connection state and history state into bindable properties, and the player's input goes back
 * through SendMessage and ReportMessage, which start asynchronous work without waiting for it.
 * Resume and Pause maintain IsChatOpen, which decides whether unread messages are marked as read.
 */
namespace Brindlefog;

public sealed partial class MyGuildChatUI
{
    public sealed class VM : ViewModel
    {
        readonly GuildService guilds;
        readonly GuildChatService chat;
        readonly IViews views;
        /// <summary>
        /// True while a send is awaited. Another press during that time is ignored, so the same
        /// text isn't sent twice.
        /// </summary>
        bool isSending;

        /// <param name="showPlayer">Shows the profile of the player with this id.</param>
        public VM(GuildService guilds, IViews views, Action<string> showPlayer)
        {
            (this.guilds, chat, this.views, ShowPlayer) = (guilds, guilds.ChatService, views, showPlayer);
            observe(guilds, its => Emblem = its.Emblems.GetPicture(its.MyGuild?.PublicGuildProfile.Emblem));
            observe(chat, its => Messages = its.Messages);
            observe(chat, its => IsConnected = its.IsConnected);
            observe(chat, its => IsHistoryLoaded = its.IsHistoryLoaded);
            // Covers messages that arrive while the chat is open. Those that arrived while it was
            // closed are handled by Resume, since the unread flag need not change again at that
            // moment.
            observe(chat, its => MarkAsReadIfOpen(its.HasUnreadMessages));
        }

        public Picture Emblem { get; private set => setProperty(ref field, value); } = null!;

        /// <summary>Oldest first. Updated live.</summary>
        public ObservableList<ChatMessage> Messages { get; private set => setProperty(ref field, value); } = [];

        public bool IsConnected { get; private set => setProperty(ref field, value); }

        /// <inheritdoc cref="GuildChatService.IsHistoryLoaded"/>
        public bool IsHistoryLoaded { get; private set => setProperty(ref field, value); }

        /// <summary>What the player is typing. Kept if there is no connection.</summary>
        public string InputMessage { get; set => setProperty(ref field, value); } = "";

        /// <summary>While it is open, new messages count as read.</summary>
        public bool IsChatOpen { get; private set; }

        public Action<string> ShowPlayer { get; }

        public bool IsOwn(ChatMessage message) => message.UserID == guilds.UserId;

        public void SendMessage() => Send().Forget();

        /// <summary>
        /// Nothing is reported until the player confirms; the request starts in the callback of the
        /// question.
        /// </summary>
        public void ReportMessage(string messageId) => views.Ask(
            LC.GUILD_REPORT_DIALOG_TITLE, Localizer.L(LC.GUILD_REPORT_DIALOG_DESCRIPTION), LC.GUILD_REPORT_DIALOG_SUPPORT_BUTTON,
            () => Report(messageId).Forget());

        public override void Resume()
        {
            IsChatOpen = true;
            MarkAsReadIfOpen(chat.HasUnreadMessages);
        }

        public override void Pause() => IsChatOpen = false;

        void MarkAsReadIfOpen(bool hasUnreadMessages)
        {
            if (IsChatOpen && hasUnreadMessages)
                chat.MarkAllUnreadMessagesAsRead();
        }

        async Task Send()
        {
            if (isSending)
                return;
            isSending = true;
            // Remembered for the comparison after the await. If "Hello" is sent and the field
            // holds "Hello you" when the answer comes, the field is left alone.
            var text = InputMessage;
            var result = await chat.SendChatMessage(text);
            isSending = false;
            // The player may have continued typing meanwhile.
            if (result is GuildChatService.SendMessageResult.Success or GuildChatService.SendMessageResult.Failed_ToManyMessagesInShortTime
                && InputMessage == text)
                InputMessage = "";
            // Text refused for spam has been cleared just like sent text, so the player is told
            // why. Other failures keep the text in the field for another try.
            if (result == GuildChatService.SendMessageResult.Failed_ToManyMessagesInShortTime)
                views.ShowMessage(LC.GUILD_CHAT_SPAM_PROTECTION_TITLE, Localizer.L(LC.GUILD_CHAT_SPAM_PROTECTION_DESCRIPTION));
        }

        async Task Report(string messageId)
        {
            // The report yields an address to open, or null, in which case nothing further
            // happens.
            if (await LoadingOverlayUI.PerformAsyncActionWithLoadingScreen(() => chat.ReportChatMessage(messageId), views) is { } address)
                views.OpenAddress(address);
        }
    }
}
