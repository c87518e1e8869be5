using System.Net;
using System.Net.Http.Headers;

namespace Brindlefog;

/// <summary>What a server said, once it has arrived whole.</summary>
sealed record Answer(HttpStatusCode Status, string? Reason, HttpResponseHeaders Headers, byte[] Text)
{
    public bool IsSuccess => (int)Status is >= 200 and < 300;
}
