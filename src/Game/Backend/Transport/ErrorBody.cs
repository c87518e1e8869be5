using System.Text.Json.Serialization;

namespace Brindlefog.Backend.Transport;

sealed record ErrorBody(
    [property: JsonPropertyName("error")] string? Error,
    [property: JsonPropertyName("message")] string? Message,
    [property: JsonPropertyName("errorCode")] int ErrorCode);
