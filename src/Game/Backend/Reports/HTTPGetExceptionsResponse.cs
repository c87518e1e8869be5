/*
 * Holds the answer that ReportService.RetrieveExceptions reads from JSON, with the reports in a
 * list.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

public sealed class HTTPGetExceptionsResponse
{
    [JsonPropertyName("total")]
    public int Total { get; private set; }

    [JsonPropertyName("limit")]
    public int Limit { get; private set; }

    /// <summary>
    /// Starts as an empty list, so an answer without this key can still be enumerated.
    /// </summary>
    [JsonPropertyName("exceptions")]
    public IReadOnlyList<ExceptionObject> Exceptions { get; private set; } = [];
}

public sealed record ExceptionObject(
    [property: JsonPropertyName("userId")] string? UserId,
    [property: JsonPropertyName("exception")] string? Exception,
    [property: JsonPropertyName("createdAt")] string? CreatedAt);
