using System.Text.Json;
using System.Text.Unicode;
using Microsoft.AspNetCore.Http.Features;

namespace Brindlefog.Server;

static class RequestBody
{
    /// <summary>What another game has to read must not be nested deeper than its reader goes, wherever it is placed.</summary>
    const int DeepestNesting = 48;

    /// <summary>Enough for everything that games ask before they have logged in.</summary>
    const int LargestOfStranger = 10_000;

    /// <summary>Takes only as much memory as has arrived, whatever was announced.</summary>
    public static async Task<byte[]> Read(HttpContext http, int largest = LargestOfStranger)
    {
        http.Features.GetRequiredFeature<IHttpMaxRequestBodySizeFeature>().MaxRequestBodySize = largest;
        using var buffer = new MemoryStream();
        await http.Request.Body.CopyToAsync(buffer, http.RequestAborted);
        return buffer.Length == buffer.Capacity ? buffer.GetBuffer() : buffer.ToArray();
    }

    public static JsonElement Parse(byte[] body)
    {
        if (body.Length == 0)
            return default;
        if (!HasOnlyWholeCharacters(body))
            throw Refusal.BadRequest("The body has texts that nobody can read.");
        return JsonElement.Parse(body, new JsonDocumentOptions { MaxDepth = DeepestNesting });
    }

    public static T Parse<T>(byte[] body) where T : class => Parse(body) is { ValueKind: JsonValueKind.Object } element
        ? element.Deserialize<T>()!
        : throw Refusal.BadRequest("The body has to be an object.");

    /// <summary>Half a character, as "\ud800", passes for JSON until somebody reads it.</summary>
    static bool HasOnlyWholeCharacters(byte[] body)
    {
        if (!Utf8.IsValid(body))
            return false;
        try
        {
            var reader = new Utf8JsonReader(body, new JsonReaderOptions { MaxDepth = DeepestNesting });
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
