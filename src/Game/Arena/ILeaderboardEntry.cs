namespace Brindlefog;

/// <summary>One entry of a ranking.</summary>
public interface ILeaderboardEntry
{
    /// <summary>Starts at 1; 0 if there is none.</summary>
    int Rank { get; }

    float Score { get; }

    bool IsOwnEntry { get; }

    /// <summary>The position in the whole ranking, starting at 0; -1 if there is none.</summary>
    int Index { get; }

    string UserId { get; }

    PublicProfileData? Profile { get; }
}
