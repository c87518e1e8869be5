namespace Brindlefog;

/// <summary>A player's entry in a league of one season.</summary>
public interface IArenaLeaderboardEntry : ILeaderboardEntry
{
    /// <summary>From 0 (lowest) to 4. Also 0 if the player isn't in a league yet.</summary>
    int League { get; }

    /// <summary>The start of the season, which identifies it.</summary>
    string TimeStamp { get; }
}
