namespace Brindlefog;

/// <param name="LeagueOnServer">-1 if the player hasn't fought in this season.</param>
public sealed record ArenaEntry(
    string UserId, PublicProfileData? Profile, bool IsOwnEntry, string TimeStamp, int Rank, int Index, float Score, int LeagueOnServer) : IArenaLeaderboardEntry
{
    public int League => Math.Clamp(LeagueOnServer, 0, Arena.HighestLeague);
}
