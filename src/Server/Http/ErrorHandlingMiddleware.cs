/*
 * Wraps the rest of the pipeline, so that exceptions from later steps end here. InvokeAsync picks
 * a status for each kind of exception, SendError writes it as JSON, and one line with status and
 * duration is logged afterwards. The catch blocks go from special to general, and the last one
 * takes whatever is left.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>
/// Turns exceptions into error responses and logs each request. The log only names the route, never the URL or the body, because
/// they may contain keys.
/// </summary>
sealed partial class ErrorHandlingMiddleware(RequestDelegate next, ILogger<ErrorHandlingMiddleware> log)
{
    public async Task InvokeAsync(HttpContext http)
    {
        var start = Stopwatch.GetTimestamp();
        try
        {
            await next(http);
        }
        catch (OperationCanceledException) when (http.RequestAborted.IsCancellationRequested)
        {
            // The game has closed the connection, so there is nothing to answer or to log.
            return;
        }
        catch (ApiException exception)
        {
            // Set before SendError, because headers can't change once the body is sent. Rounded up
            // so that nobody returns too early: 1.2 seconds become 2.
            if (exception.RetryAfter is { } retryAfter)
                http.Response.Headers.RetryAfter = Math.Ceiling(retryAfter.TotalSeconds).ToString(CultureInfo.InvariantCulture);
            await SendError(http, exception.Status, exception.Message, exception.Code);
        }
        catch (BadHttpRequestException exception)
        {
            await SendError(http, exception.StatusCode, "The request can't be read.");
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException)
        {
            await SendError(http, StatusCodes.Status400BadRequest, "The body isn't the JSON that this route expects.");
        }
        catch (Exception exception)
        {
            // Only unexpected exceptions are logged with their details. The client just gets a
            // general message.
            LogFailure(exception, http.Request.Method, GetRoute(http));
            await SendError(http, StatusCodes.Status500InternalServerError, "The server failed.");
        }

        // Read after the error was written, so the log shows the status that was set: 200 is
        // logged as Debug, 404 as Information.
        var (status, length) = (http.Response.StatusCode, http.Response.ContentLength);
        LogRequest(
            status < StatusCodes.Status400BadRequest ? LogLevel.Debug : LogLevel.Information,
            http.Request.Method,
            GetRoute(http),
            status,
            length,
            Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    /// <summary>
    /// The raw pattern keeps its placeholders, such as {id}, instead of the values from the
    /// request.
    /// </summary>
    static string GetRoute(HttpContext http) => (http.GetEndpoint() as RouteEndpoint)?.RoutePattern.RawText ?? "(unknown route)";

    static Task SendError(HttpContext http, int status, string message, int code = 0)
    {
        // The status is already on its way and can't be replaced. Aborting keeps the client from
        // taking a partial response for a complete one.
        if (http.Response.HasStarted)
        {
            http.Abort();
            return Task.CompletedTask;
        }

        // A kicked player's 404 gives "NotFound" with errorCode 3. A code of 0 means that there is
        // no special meaning.
        var error = new { error = ((System.Net.HttpStatusCode)status).ToString(), message, errorCode = code };
        return new JsonResponse(JsonResponse.Serialize(error)) { Status = status }.ExecuteAsync(http);
    }

    [LoggerMessage(Message = "{Method} {Route}: {Status}, {Length} bytes, {Milliseconds:0.0} ms")]
    partial void LogRequest(LogLevel level, string method, string route, int status, long? length, double milliseconds);

    [LoggerMessage(Level = LogLevel.Error, Message = "{Method} {Route} failed")]
    partial void LogFailure(Exception exception, string method, string route);
}
