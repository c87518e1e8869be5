/*
 * Shapes the JSON body that ReportService.LogException posts for one report.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

sealed record ReportBody(
    [property: JsonPropertyName("exception")] string Exception,
    [property: JsonPropertyName("userId")] string UserId);
