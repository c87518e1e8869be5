/*
 * Runs a Kestrel server inside the test process and answers each request through a delegate that
 * the test supplies. The handler buffers the body, records the request under a running number, and
 * only then calls the delegate with that number. The static helpers are ready-made answers for
 * such delegates, from a plain response to a connection that breaks off, and one passes the
 * request on to another server. Tests read Requests to see what the client sent.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Brindlefog.Tests;

/// <summary>
/// A server on the loopback address that answers as a test wants. It can also stand between the game and the real server and lose
/// requests or responses.
/// </summary>
sealed class ScriptedServer : IAsyncDisposable
{
    static readonly HttpClient httpClient = new();

    readonly WebApplication application;
    readonly ConcurrentQueue<Received> requests = [];

    ScriptedServer(Func<int, HttpContext, Task> respond)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        // Port 0 lets the system pick a free port, so servers running side by side don't collide.
        // The real port is known only after StartAsync.
        builder.WebHost.UseKestrelCore().UseUrls("http://127.0.0.1:0");
        application = builder.Build();
        application.Run(async http =>
        {
            using var body = new MemoryStream();
            await http.Request.Body.CopyToAsync(body);
            // The incoming stream can be read only once, so the delegate gets a fresh copy with
            // the original bytes, still compressed if they came that way.
            http.Request.Body = new MemoryStream(body.ToArray());
            int number;
            // Counting and adding under one lock makes the number equal to the index in Requests,
            // even when requests arrive at the same time.
            lock (requests)
            {
                number = requests.Count;
                requests.Enqueue(new Received(
                    http.Request.Method,
                    http.Request.Path + http.Request.QueryString,
                    Read(http, body),
                    http.Request.Headers.ToDictionary(header => header.Key, header => header.Value.ToString(), StringComparer.OrdinalIgnoreCase)));
            }
            await respond(number, http);
        });
    }

    public string Address => application.Urls.First();

    public IReadOnlyList<Received> Requests => [.. requests];

    /// <param name="respond">Receives the number of the request, from 0.</param>
    public static async Task<ScriptedServer> Start(Func<int, HttpContext, Task> respond)
    {
        var server = new ScriptedServer(respond);
        await server.application.StartAsync();
        return server;
    }

    public static Task<ScriptedServer> Always(int status, string body) => Start((_, http) => Respond(http, body, status));

    public static Task Respond(HttpContext http, string body, int status = 200)
    {
        http.Response.StatusCode = status;
        return http.Response.WriteAsync(body);
    }

    /// <summary>Doesn't answer until the game gives up.</summary>
    public static async Task NeverRespond(HttpContext http)
    {
        var aborted = new TaskCompletionSource();
        await using var registration = http.RequestAborted.Register(aborted.SetResult);
        await aborted.Task;
    }

    public static async Task CloseInTheMiddle(HttpContext http)
    {
        // The header promises 1000 bytes but only 8 follow. The flush sends them before the abort,
        // so the client sees a started response break off.
        http.Response.ContentLength = 1000;
        await http.Response.WriteAsync("{\"data\":");
        await http.Response.Body.FlushAsync();
        http.Abort();
    }

    /// <summary>Forwards the request to the real server, and the response back unless it is to be lost.</summary>
    public static async Task Forward(HttpContext http, string address, bool loseResponse = false)
    {
        using var request = new HttpRequestMessage(new HttpMethod(http.Request.Method), address + http.Request.Path + http.Request.QueryString);
        request.Content = new StreamContent(http.Request.Body);
        // HttpClient sets Host and Content-Length for the new request itself. Accept-Encoding is
        // dropped because this client doesn't decompress and the answer is read as text below.
        foreach (var (name, value) in http.Request.Headers.Where(header => header.Key is not ("Host" or "Content-Length" or "Accept-Encoding")))
        {
            // Content headers such as Content-Type are refused by the request's own collection and
            // have to go to the content.
            if (!request.Headers.TryAddWithoutValidation(name, value.ToString()))
                request.Content.Headers.TryAddWithoutValidation(name, value.ToString());
        }

        using var response = await httpClient.SendAsync(request);
        if (loseResponse)
        {
            // By now the real server has handled the request, so only its answer is lost.
            http.Abort();
            return;
        }
        if (response.Headers.TryGetValues("X-Secret", out var secrets))
            http.Response.Headers["X-Secret"] = secrets.First();
        await Respond(http, await response.Content.ReadAsStringAsync(), (int)response.StatusCode);
    }

    static string Read(HttpContext http, MemoryStream body)
    {
        body.Position = 0;
        using var reader = new StreamReader(http.Request.Headers.ContentEncoding == "gzip" ? new GZipStream(body, CompressionMode.Decompress) : body);
        return reader.ReadToEnd();
    }

    public ValueTask DisposeAsync() => application.DisposeAsync();

    public sealed record Received(string Method, string Route, string Body, Dictionary<string, string> Headers);
}
