/*
 * Posts a single report as JSON, or fetches stored ones with a query. Both ways end in Send, which
 * makes one attempt and turns a failed outcome into a log line and null, so callers check for null
 * instead of catching.
 */
using System.Net.Http.Headers;
using System.Text.Json;

namespace Brindlefog;

/// <summary>Sends and retrieves error reports. Its own failures are logged, never thrown.</summary>
public static class ReportService
{
    /// <summary>
    /// Counted before line breaks are replaced. The text sent can be longer, because each \n grows
    /// from 1 to 11 characters.
    /// </summary>
    const int MaxReportLength = 10_000;

    static readonly TimeSpan timeLimit = TimeSpan.FromSeconds(5);

    /// <summary>
    /// ExceptionReporter doesn't await the returned task, so a failure shows only in the log. A
    /// null user id is sent as an empty string.
    /// </summary>
    public static Task LogException(string? userId, string message, string serverUrl)
    {
        var text = message.Length > MaxReportLength ? message[..MaxReportLength] : message;
        // The server expects this mark for a line break.
        var body = new ReportBody(text.Replace("\n", "__NEWLINE__").Replace("\r", ""), userId ?? "");
        var content = new ByteArrayContent(JsonSerializer.Default.SerializeToBytes(body));
        content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        return Send(new HttpRequestMessage(HttpMethod.Post, serverUrl) { Content = content });
    }

    /// <summary>The newest reports, of one player if <paramref name="userId"/> is set. Null if they can't be retrieved.</summary>
    public static async Task<HTTPGetExceptionsResponse?> RetrieveExceptions(string url, string apiKey, string? userId = null, int limit = 0)
    {
        var query = new List<string>();
        if (!string.IsNullOrEmpty(userId))
            query.Add($"userId={Uri.EscapeDataString(userId)}");
        // With the default of 0 the parameter is left out, and the server chooses the limit.
        if (limit > 0)
            query.Add($"limit={limit}");
        // Added in every case, so something always follows the "?". User "a b" with limit 20 gives
        // userId=a%20b&limit=20&api_key= and the key.
        query.Add($"api_key={Uri.EscapeDataString(apiKey)}");

        var json = await Send(new HttpRequestMessage(HttpMethod.Get, $"{url}?{string.Join('&', query)}")).ConfigureAwait(false);
        // Send has already logged the reason.
        if (json is null)
            return null;
        try
        {
            return JsonSerializer.Default.DeserializeBytes<HTTPGetExceptionsResponse>(json);
        }
        catch (JsonException exception)
        {
            Log.Error($"The list of error reports can't be read: {exception.Message}");
            return null;
        }
    }

    static async Task<byte[]?> Send(HttpRequestMessage request)
    {
        // Disposing the request also disposes its content, so this must wait until the attempt has
        // ended.
        using (request)
        {
            var (response, outcome) = await HttpAccess.SendOnce(request, timeLimit).ConfigureAwait(false);
            if (response is { IsSuccess: true })
                return response.Body;
            Log.Error($"{request.Method} of error reports: {outcome}");
            return null;
        }
    }
}
