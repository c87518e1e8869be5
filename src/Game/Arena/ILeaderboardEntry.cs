namespace Brindlefog;

/// <summary>One place of a ranking.</summary>
public interface ILeaderboardEntry
{
    /// <summary>From 1; 0 for who has none.</summary>
    int Rank { get; }

    float Score { get; }

    bool IsOwnEntry { get; }

    /// <summary>The place in the whole list, from 0.</summary>
    int Index { get; }

    string UserId { get; }

    PublicProfileData? Profile { get; }
}
