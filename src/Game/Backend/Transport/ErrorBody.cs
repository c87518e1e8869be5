/*
 * ReadError parses the body of an unsuccessful response into this; without an error code, it holds
 * 0.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

sealed record ErrorBody(
    [property: JsonPropertyName("error")] string? Error,
    [property: JsonPropertyName("message")] string? Message,
    [property: JsonPropertyName("errorCode")] int ErrorCode);
