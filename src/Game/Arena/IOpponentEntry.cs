namespace Brindlefog;

/// <summary>A possible opponent in the arena.</summary>
public interface IOpponentEntry
{
    string UserId { get; }

    /// <summary>Contains the squad.</summary>
    PublicGameData GameData { get; }

    PublicProfileData PublicProfile { get; }
}

public sealed record ArenaOpponent(string UserId, PublicProfileData PublicProfile, PublicGameData GameData) : IOpponentEntry;
