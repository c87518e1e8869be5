namespace Brindlefog.Server;

/// <summary>What a game needs to know before it has a player: the time, and how to ask for everything else.</summary>
static class ServiceSettings
{
    public static void Map(IEndpointRouteBuilder routes)
    {
        routes.MapGet("/time", (TimeProvider time) =>
            Answer.Of(new { timestamp = (time.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalMilliseconds }));

        // Advertisements and analytics belong to no service here; the game reads their settings all the same.
        var advertisements = new { id = "", rewardId = "", rewardTestId = "" };
        routes.MapGet("/config/tolvan", (Keys keys) => Answer.Of(new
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
