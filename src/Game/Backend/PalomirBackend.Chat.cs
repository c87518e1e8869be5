namespace Brindlefog;

/// <summary>Past messages of a guild's chat. New ones arrive through <see cref="ChatService"/>.</summary>
public sealed partial class PalomirBackend
{
    public string ChatServerURI => $"{Host}/socket.io/";

    /// <summary>With the guild's id, this is the topic of notifications for devices on which the game is closed.</summary>
    public string ChatNotificationTopicPrefix => "chat_";

    /// <summary>Authenticates the connection to the chat. Changes with each login.</summary>
    internal string? AuthToken => webservice.AuthToken;

    /// <summary>The newest messages, oldest first.</summary>
    public Task<ChatHistoryResponse> GetChatHistory(string room, int limit) => client.Get<ChatHistoryResponse>($"/chat/{room}/all?limit={limit}");

    public Task<ReportChatMessageResponse> ReportChatMessage(string room, string messageId) =>
        client.Post<ReportChatMessageResponse>($"/chat/{room}/{messageId}/report");
}
