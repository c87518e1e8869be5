namespace Brindlefog.Server;

/// <summary>Checked before everything that players do with each other.</summary>
static class SocialBan
{
    /// <exception cref="ApiException">This player is banned.</exception>
    public static void ThrowIfBanned(Connection db, int player)
    {
        if (IsBanned(db, player))
            throw new ApiException(StatusCodes.Status403Forbidden, "This player is banned from rankings, guilds and chat.", ApiException.SocialBan);
    }

    public static bool IsBanned(Connection db, int player) => db.Value<Ban>($"SELECT ban FROM players WHERE id = {player}") != Ban.None;
}
