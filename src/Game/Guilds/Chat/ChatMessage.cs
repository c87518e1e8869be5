using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>A chat message. The server sets its author and its time.</summary>
public sealed class ChatMessage
{
    [JsonPropertyName("messageID")] public string MessageID { get; init; } = "";

    [JsonPropertyName("userID")] public string UserID { get; init; } = "";

    [JsonPropertyName("message")] public string Message { get; init; } = "";

    [JsonPropertyName("userProfile")] public PublicProfileData UserProfile { get; init; } = new();

    /// <summary>In UTC.</summary>
    [JsonPropertyName("timestamp")] public DateTime CreatedAt { get; init; }
}
