using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What somebody has said. Who it was, and when, comes from the server.</summary>
public sealed class ChatMessage
{
    [JsonPropertyName("messageID")] public string MessageID { get; init; } = "";

    [JsonPropertyName("userID")] public string UserID { get; init; } = "";

    [JsonPropertyName("message")] public string Message { get; init; } = "";

    [JsonPropertyName("userProfile")] public PublicProfileData UserProfile { get; init; } = new();

    /// <summary>In UTC.</summary>
    [JsonPropertyName("timestamp")] public DateTime CreatedAt { get; init; }
}
