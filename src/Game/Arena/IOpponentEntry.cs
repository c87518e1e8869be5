namespace Brindlefog;

/// <summary>Somebody to fight against in the arena.</summary>
public interface IOpponentEntry
{
    string UserId { get; }

    /// <summary>Has the squad.</summary>
    PublicGameData GameData { get; }

    PublicProfileData PublicProfile { get; }
}

public sealed record ArenaOpponent(string UserId, PublicProfileData PublicProfile, PublicGameData GameData) : IOpponentEntry;
