using System.Globalization;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>The player who sends a request, authenticated by the token of a login. A POST also needs a signature of its body.</summary>
/// <param name="Body">Undefined for a GET.</param>
/// <param name="RequestKey">Identifies a write that the game may repeat. Null for a GET, and if the request has no id.</param>
/// <param name="Edition">The edition of the configuration that the game uses, or null if it doesn't say.</param>
sealed record Caller(int Player, JsonElement Body, byte[]? RequestKey, int? Edition = null)
{
    public static async ValueTask<Caller> BindAsync(HttpContext http, ParameterInfo parameter)
    {
        var sessions = http.RequestServices.GetRequiredService<Sessions>();
        var token = GetBearerToken(http.Request);
        if (token is null || sessions.PlayerOf(token) is not var (player, exists))
            throw ApiException.Unauthorized("Log in first.");

        // Only a GET needs an existing account: a repeated request to delete it must still get its response.
        if (HttpMethods.IsGet(http.Request.Method))
            return exists ? new Caller(player, Body: default, RequestKey: null, GetEdition(http.Request)) : throw ApiException.AccountDeleted();

        var body = await RequestBody.Read(http, GameServer.MaxBodySize);
        if (HttpMethods.IsPost(http.Request.Method) && !sessions.IsSigned(token, body, http.Request.Headers["X-SecureHash"]))
            throw ApiException.Unauthorized("The signature is wrong.");
        return new Caller(player, RequestBody.Parse(body), CreateRequestKey(http.Request, player), GetEdition(http.Request));
    }

    /// <summary>Returns an object of the body, to be stored unchanged.</summary>
    /// <param name="maxLength">Bytes.</param>
    public RawJson ReadRawObject(string name, int maxLength)
    {
        if (Body.ValueKind != JsonValueKind.Object || !Body.TryGetProperty(name, out var value) || value.ValueKind != JsonValueKind.Object)
            throw ApiException.BadRequest($"The body needs an object \"{name}\".");
        var json = RawJson.Of(value);
        return json.Bytes.Length <= maxLength ? json : throw ApiException.TooLarge($"\"{name}\" is too large.");
    }

    public T Read<T>() where T : class => Body.ValueKind == JsonValueKind.Object
        ? Body.Deserialize<T>()!
        : throw ApiException.BadRequest("The body has to be an object.");

    static int? GetEdition(HttpRequest request) =>
        int.TryParse(request.Headers["X-Configuration"], NumberStyles.None, CultureInfo.InvariantCulture, out var edition) ? edition : null;

    static string? GetBearerToken(HttpRequest request)
    {
        const string Scheme = "Bearer ";
        var header = request.Headers.Authorization.ToString();
        return header.StartsWith(Scheme, StringComparison.OrdinalIgnoreCase) ? header[Scheme.Length..] : null;
    }

    /// <summary>The same for each attempt of one write, but different for every other player, route or write.</summary>
    static byte[]? CreateRequestKey(HttpRequest request, int player)
    {
        var id = request.Headers["X-Request-Id"].ToString();
        return id.Length == 0 ? null : SHA256.HashData(Encoding.UTF8.GetBytes($"{player} {request.Method} {request.Path} {id}"));
    }
}
