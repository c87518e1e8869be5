namespace Brindlefog;

/// <summary>What was said in a guild. What is said now comes through <see cref="ChatService"/>.</summary>
public sealed partial class PalomirBackend
{
    public string ChatServerURI => $"{Host}/socket.io/";

    /// <summary>Before the guild's id it names what a device would be told of while the game is closed.</summary>
    public string ChatNotificationTopicPrefix => "chat_";

    /// <summary>Shown at the chat's door. Another login has another one.</summary>
    internal string? AuthToken => connection.AuthToken;

    /// <summary>The newest messages, in the order in which they were said.</summary>
    public Task<ChatHistoryResponse> GetChatHistory(string room, int limit) => web.Get<ChatHistoryResponse>($"/chat/{room}/all?limit={limit}");

    public Task<ReportChatMessageResponse> ReportChatMessage(string room, string messageId) =>
        web.Post<ReportChatMessageResponse>($"/chat/{room}/{messageId}/report");
}
