/*
 * Adds a filter to a group of routes, whose path must contain {key}: the endpoint runs only if
 * that part equals ServerKeys.Content, compared in a time that doesn't reveal how much of it
 * matches.
 */
using System.Security.Cryptography;
using System.Text;

namespace Brindlefog.Server;

static class ContentKey
{
    /// <summary>Refuses requests without the key that the server gives to every game.</summary>
    public static RouteGroupBuilder RequireContentKey(this RouteGroupBuilder group) => group.AddEndpointFilter((context, next) =>
    {
        var http = context.HttpContext;
        var given = Encoding.UTF8.GetBytes((string?)http.GetRouteValue("key") ?? "");
        var expected = Encoding.UTF8.GetBytes(http.RequestServices.GetRequiredService<ServerKeys>().Content);
        return CryptographicOperations.FixedTimeEquals(given, expected) ? next(context) : throw ApiException.Unauthorized("The key is wrong.");
    });
}
