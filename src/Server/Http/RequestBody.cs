using System.Text.Json;
using System.Text.Unicode;
using Microsoft.AspNetCore.Http.Features;

namespace Brindlefog.Server;

static class RequestBody
{
    /// <summary>Lower than the limit of the games' JSON parser, because stored JSON is nested into responses to other games.</summary>
    const int MaxDepth = 48;

    /// <summary>Bytes. Enough for all requests without a login.</summary>
    const int MaxLengthWithoutLogin = 10_000;

    /// <summary>Only allocates memory for what has arrived, not for the announced length.</summary>
    /// <param name="maxLength">Bytes.</param>
    public static async Task<byte[]> Read(HttpContext http, int maxLength = MaxLengthWithoutLogin)
    {
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = maxLength;
        using var buffer = new MemoryStream();
        await http.Request.Body.CopyToAsync(buffer, http.RequestAborted);
        return buffer.Length == buffer.Capacity ? buffer.GetBuffer() : buffer.ToArray();
    }

    public static JsonElement Parse(byte[] body)
    {
        if (body.Length == 0)
            return default;
        if (!HasOnlyValidCharacters(body))
            throw ApiException.BadRequest("The body contains invalid characters.");
        return JsonElement.Parse(body, new JsonDocumentOptions { MaxDepth = MaxDepth });
    }

    public static T Parse<T>(byte[] body) where T : class => Parse(body) is { ValueKind: JsonValueKind.Object } element
        ? element.Deserialize<T>()!
        : throw ApiException.BadRequest("The body has to be an object.");

    /// <summary>Half a surrogate pair, such as "\ud800", is accepted by the JSON parser, but throws when the text is read.</summary>
    static bool HasOnlyValidCharacters(byte[] body)
    {
        if (!Utf8.IsValid(body))
            return false;
        try
        {
            var reader = new Utf8JsonReader(body, new JsonReaderOptions { MaxDepth = MaxDepth });
            while (reader.Read())
            {
                if (reader.ValueIsEscaped)
                    reader.GetString();
            }
            return true;
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }
}
