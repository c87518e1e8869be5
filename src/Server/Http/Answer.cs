using System.Text.Encodings.Web;
using System.Text.Json;

namespace Brindlefog.Server;

/// <summary>A finished JSON answer, which can be sent more than once.</summary>
sealed class Answer(byte[] json) : IResult
{
    static readonly JsonSerializerOptions format = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public int Status { get; init; } = StatusCodes.Status200OK;

    /// <summary>The key with which the player signs from now on.</summary>
    public string? Secret { get; init; }

    /// <summary>An answer with the members of <paramref name="value"/>, named as they are written there.</summary>
    public static Answer Of(object value) => new(Write(value));

    public static byte[] Write(object value) => JsonSerializer.SerializeToUtf8Bytes(value, value.GetType(), format);

    public async Task ExecuteAsync(HttpContext httpContext)
    {
        var response = httpContext.Response;
        response.StatusCode = Status;
        response.ContentType = "application/json";
        response.ContentLength = json.Length;
        if (Secret is not null)
            response.Headers["X-Secret"] = Secret;
        await response.Body.WriteAsync(json, httpContext.RequestAborted);
    }
}
