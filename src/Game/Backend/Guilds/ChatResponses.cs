using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class ChatHistoryResponse : BaseResponse
{
    [JsonPropertyName("messages"), JsonConverter(typeof(LenientListConverter<ChatMessage>))]
    public IReadOnlyList<ChatMessage> Messages { get; private set; } = [];
}

public sealed class ReportChatMessageResponse : BaseResponse
{
    /// <summary>A page where the player can add details. Usually empty.</summary>
    [JsonPropertyName("link")] public string Link { get; private set; } = "";
}
