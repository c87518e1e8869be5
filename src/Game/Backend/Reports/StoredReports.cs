/*
 * Describes the same JSON as HTTPGetExceptionsResponse, with equal keys, as separate types in a
 * namespace of their own.
 */
using System.Text.Json.Serialization;

namespace Brindlefog.Backend.Reports;

public sealed class StoredReports
{
    [JsonPropertyName("total")]
    public int Total { get; private set; }

    [JsonPropertyName("limit")]
    public int Limit { get; private set; }

    /// <summary>
    /// Without this key in the JSON, the list stays empty instead of null.
    /// </summary>
    [JsonPropertyName("exceptions")]
    public IReadOnlyList<StoredReport> Exceptions { get; private set; } = [];
}

public sealed record StoredReport(
    [property: JsonPropertyName("userId")] string? UserId,
    [property: JsonPropertyName("exception")] string? Exception,
    [property: JsonPropertyName("createdAt")] string? CreatedAt);
