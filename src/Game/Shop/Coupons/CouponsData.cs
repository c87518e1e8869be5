using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Codes that were sent and not answered, each with the id of its request. Sent again under the same id a code that counts as
/// used brings its goods all the same.
/// </summary>
public sealed class CouponsData
{
    [JsonPropertyName("unanswered")] public Dictionary<string, string> Unanswered { get; init; } = [];
}
