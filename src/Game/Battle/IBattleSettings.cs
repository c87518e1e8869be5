namespace Brindlefog;

/// <summary>Everything that defines a fight.</summary>
public interface IBattleSettings
{
    ISquad OwnSquad { get; }

    ISquad EnemySquad { get; }

    ITraps OwnTraps { get; }

    long DurationInSeconds { get; }

    Backgrounds Background { get; }

    BattleType Type { get; }

    /// <summary>The level of the raid stage, which makes traps stronger; 0 outside raids.</summary>
    int RaidLevel { get; }

    /// <summary>The two players of an arena fight; null for all others.</summary>
    PlayerBattleProfiles? Profiles { get; }

    /// <summary>
    /// The ticket that the fight costs; null if it is free. It is used up when the fight starts, or when the player leaves before
    /// that.
    /// </summary>
    FightTicket? Ticket { get; }
}

public sealed record BattleSettings(
    ISquad OwnSquad, ISquad EnemySquad, ITraps OwnTraps, Backgrounds Background, long DurationInSeconds) : IBattleSettings
{
    public BattleType Type { get; init; }

    public int RaidLevel { get; init; }

    public PlayerBattleProfiles? Profiles { get; init; }

    public FightTicket? Ticket { get; init; }
}
