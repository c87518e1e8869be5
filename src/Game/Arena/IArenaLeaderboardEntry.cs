namespace Brindlefog;

/// <summary>A place in a league of one season.</summary>
public interface IArenaLeaderboardEntry : ILeaderboardEntry
{
    /// <summary>From 0, the lowest, to 4. Also 0 for who has none yet.</summary>
    int League { get; }

    /// <summary>Names the season.</summary>
    string TimeStamp { get; }
}
