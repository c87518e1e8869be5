namespace Brindlefog.Server;

/// <summary>What a game needs before it has an account: the time, and the keys for other requests.</summary>
static class ServiceSettings
{
    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/time", (TimeProvider time) =>
            JsonResponse.Of(new { timestamp = (time.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds }));

        // The game still reads these settings, but its own ads need no ids, and zeros in "secret" mean that milestones aren't signed.
        var advertisements = new { id = "", rewardId = "", rewardTestId = "" };
        routes.MapGet("/config/tolvan", (ServerKeys keys) => JsonResponse.Of(new
        {
            tolvanConfig = new
            {
                apiKey = keys.Content,
                gameId = "1",
                serverId = 1,
                couponSalt = keys.Coupons,
                admob = new { android = advertisements, ios = advertisements },
                adjust = new { token = "", secret = new long[5] },
            },
        }));
    }
}
