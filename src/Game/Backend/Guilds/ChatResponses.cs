using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ChatHistoryResponse : BaseResponse
{
    [JsonPropertyName("messages"), JsonConverter(typeof(ReadableEntries<ChatMessage>))]
    public IReadOnlyList<ChatMessage> Messages { get; private set; } = [];
}

public sealed class ReportChatMessageResponse : BaseResponse
{
    /// <summary>Where the player can say more about it; usually nowhere.</summary>
    [JsonPropertyName("link")] public string Link { get; private set; } = "";
}
