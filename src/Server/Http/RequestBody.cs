using System.Text.Json;

namespace Brindlefog.Server;

static class RequestBody
{
    /// <summary>What another game has to read must not be nested deeper than its reader goes, wherever it is placed.</summary>
    const int DeepestNesting = 48;

    public static async Task<byte[]> Read(HttpContext http)
    {
        using var buffer = new MemoryStream((int)Math.Clamp(http.Request.ContentLength ?? 0, 0, GameServer.LargestBody));
        await http.Request.Body.CopyToAsync(buffer, http.RequestAborted);
        return buffer.Length == buffer.Capacity ? buffer.GetBuffer() : buffer.ToArray();
    }

    public static JsonElement Parse(byte[] body) =>
        body.Length == 0 ? default : JsonElement.Parse(body, new JsonDocumentOptions { MaxDepth = DeepestNesting });

    public static T Parse<T>(byte[] body) where T : class =>
        JsonSerializer.Deserialize<T>(body) ?? throw Refusal.BadRequest("The body is missing.");
}
