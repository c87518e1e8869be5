using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Codes that were sent but not answered, with the ids of their requests. If a code is sent again with the same id, the player
/// gets its content even though it already counts as used.
/// </summary>
public sealed class CouponsData
{
    [JsonPropertyName("unanswered")] public Dictionary<string, string> Unanswered { get; init; } = [];
}
