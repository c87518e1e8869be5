using System.Net;
using System.Net.Http.Headers;

namespace Brindlefog;

/// <summary>A server's response that has arrived completely.</summary>
sealed record RawResponse(HttpStatusCode Status, string? Reason, HttpResponseHeaders Headers, byte[] Body)
{
    public bool IsSuccess => (int)Status is >= 200 and < 300;
}
