using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>What somebody has said. Who it was, and when, comes from the server.</summary>
public sealed class ChatMessage
{
    [JsonPropertyName("messageID")] public string MessageID { get; private set; } = "";

    [JsonPropertyName("userID")] public string UserID { get; private set; } = "";

    [JsonPropertyName("message")] public string Message { get; private set; } = "";

    [JsonPropertyName("userProfile")] public PublicProfileData UserProfile { get; private set; } = new();

    /// <summary>In UTC.</summary>
    [JsonPropertyName("timestamp")] public DateTime CreatedAt { get; private set; }
}
