using System.IO.Compression;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>A serialized JSON response, which can be sent more than once.</summary>
sealed class JsonResponse(byte[] json) : IResult
{
    const string Brotli = "br";

    /// <summary>The highest quality takes ten times as long and saves only a few bytes.</summary>
    static readonly BrotliCompressionOptions compression = new() { Quality = 9 };

    /// <summary>Leaves letters such as ü unescaped. That is only unsafe within HTML.</summary>
    static readonly JsonSerializerOptions format = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public int Status { get; init; } = StatusCodes.Status200OK;

    /// <summary>The key with which the player signs requests from now on.</summary>
    public string? Secret { get; init; }

    /// <summary>Null unless created by <see cref="Compressible"/>.</summary>
    public Lazy<byte[]>? Compressed { get; private init; }

    /// <summary>For large responses that many games request. They are compressed when first needed, and then cached.</summary>
    public static JsonResponse Compressible(byte[] json) => new(json) { Compressed = new(() => Compress(json)) };

    /// <summary>Serializes <paramref name="value"/>. The names of its members stay as they are.</summary>
    public static JsonResponse Of(object value) => new(Serialize(value));

    public static byte[] Serialize(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), format);

    public async Task ExecuteAsync(HttpContext httpContext)
    {
        var response = httpContext.Response;
        response.StatusCode = Status;
        response.ContentType = "application/json";
        var isCompressed = Compressed is not null && httpContext.Request.GetTypedHeaders().AcceptEncoding.Any(encoding => encoding.Value == Brotli);
        var body = isCompressed ? Compressed!.Value : json;
        if (isCompressed)
            response.Headers.ContentEncoding = Brotli;
        response.ContentLength = body.Length;
        if (Secret is not null)
            response.Headers["X-Secret"] = Secret;
        await response.Body.WriteAsync(body, httpContext.RequestAborted);
    }

    static byte[] Compress(byte[] json)
    {
        using var compressed = new MemoryStream();
        using (var stream = new BrotliStream(compressed, compression))
            stream.Write(json);
        return compressed.ToArray();
    }
}
