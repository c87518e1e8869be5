namespace Brindlefog.Server;

/// <summary>Checked before everything that players do with each other.</summary>
static class SocialBan
{
    /// <exception cref="Refusal">This player is banned.</exception>
    public static void Refuse(Connection db, int player)
    {
        if (IsBanned(db, player))
            throw new Refusal(StatusCodes.Status403Forbidden, "This player is banned from everything social.", Refusal.SocialBan);
    }

    public static bool IsBanned(Connection db, int player) => db.Value<Ban>($"SELECT ban FROM players WHERE id = {player}") != Ban.None;
}
