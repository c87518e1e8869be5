/*
 * Plays one client of the server over an HttpClient that the caller owns and may share between
 * players. Register obtains the id and pin that LogIn sends, and a successful LogIn stores the
 * token and secret that later requests use. The public request methods all end in Send, which adds
 * the headers that the current state calls for and turns the response into a Reply.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace ServerLoad;

/// <summary>Sends requests to the server, as a game or an attacker does.</summary>
public sealed class Player(HttpClient http, string address)
{
    /// <summary>
    /// Can be changed, because a restarted server may listen on another port while the player's
    /// account stays the same.
    /// </summary>
    public string Address { get; set; } = address;

    public string Id { get; set; } = "";

    public string Pin { get; set; } = "";

    public string? Token { get; set; }

    public string? Secret { get; set; }

    /// <summary>The version of the configuration that this player's game has loaded. Null if the game doesn't send it.</summary>
    public int? Configuration { get; set; }

    public async Task Register()
    {
        var account = (await Post("/users", """{"locale":"en","version":"1.0.0"}""")).Body;
        (Id, Pin) = (account.GetProperty("id").GetString()!, account.GetProperty("pin").GetString()!);
    }

    /// <summary>
    /// Another pin can be passed to try a login without changing the stored one. If the status
    /// isn't 200, the earlier Token and Secret stay in place.
    /// </summary>
    public async Task<Reply> LogIn(string? pin = null, string? requestId = null)
    {
        var reply = await Post("/users/login", JsonSerializer.Serialize(new { id = Id, pin = pin ?? Pin, version = "1.0.0" }), requestId);
        if (reply.Status == 200)
        {
            Token = reply.Body.GetProperty("authToken").GetString();
            Secret = reply.Message.Headers.GetValues("X-Secret").Single();
        }
        return reply;
    }

    public Task<Reply> Get(string route) => Send(HttpMethod.Get, route, null, null);

    public Task<Reply> Delete(string route, string? requestId = null) => Send(HttpMethod.Delete, route, "{}", requestId);

    /// <param name="zip">Compresses the body, which is then sent as gzip.</param>
    public Task<Reply> Post(string route, string body, string? requestId = null, Func<byte[], byte[]>? zip = null) =>
        Send(HttpMethod.Post, route, body, requestId, zip);

    async Task<Reply> Send(HttpMethod method, string route, string? body, string? requestId, Func<byte[], byte[]>? zip = null)
    {
        using var request = new HttpRequestMessage(method, Address + route);
        if (Token is not null)
            request.Headers.TryAddWithoutValidation("Authorization", $"Bearer {Token}");
        if (Configuration is { } version)
            request.Headers.Add("X-Configuration", version.ToString(CultureInfo.InvariantCulture));
        if (requestId is not null)
            request.Headers.Add("X-Request-Id", requestId);
        if (body is not null)
        {
            // The zipped variant carries no content type, only the encoding added below.
            request.Content = zip is null
                ? new StringContent(body, Encoding.UTF8, "application/json")
                : new ByteArrayContent(zip(Encoding.UTF8.GetBytes(body)));
            if (zip is not null)
                request.Content.Headers.ContentEncoding.Add("gzip");
            // Signs the text before compression, so the hash doesn't depend on zip. Only POST
            // requests are signed, and only once a login has delivered a secret; DELETE sends its
            // body without a hash.
            if (Secret is not null && method == HttpMethod.Post)
                request.Headers.Add("X-SecureHash", Sign(body, Secret));
        }

        var response = await http.SendAsync(request);
        var text = await response.Content.ReadAsStringAsync();
        // An empty response gives a default Body, on which GetProperty throws; text that isn't
        // JSON throws here. The response isn't disposed, since LogIn still reads its headers.
        return new Reply((int)response.StatusCode, text.Length > 0 ? JsonElement.Parse(text) : default, text, response);
    }

    static string Sign(string body, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(body)));
}
