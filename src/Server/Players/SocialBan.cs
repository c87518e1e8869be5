namespace Brindlefog.Server;

/// <summary>The one check before everything that players do with or among each other.</summary>
static class SocialBan
{
    /// <exception cref="Refusal">This player is out of sight of the others.</exception>
    public static void Refuse(Connection db, int player)
    {
        if (IsBanned(db, player))
            throw new Refusal(StatusCodes.Status403Forbidden, "This player is banned from everything social.", Refusal.SocialBan);
    }

    public static bool IsBanned(Connection db, int player) => db.Value<Ban>($"SELECT ban FROM players WHERE id = {player}") != Ban.None;
}
