namespace Brindlefog;

/// <summary>A fight that a feature wants to have fought.</summary>
public interface IBattleSettings
{
    ISquad OwnSquad { get; }

    ISquad EnemySquad { get; }

    ITraps OwnTraps { get; }

    long DurationInSeconds { get; }

    Backgrounds Background { get; }

    BattleType Type { get; }

    /// <summary>The level of the raid's stage, which makes the traps stronger; 0 outside raids.</summary>
    int RaidLevel { get; }

    /// <summary>Whose squads these are, where two players meet.</summary>
    PlayerBattleProfiles? Profiles { get; }

    /// <summary>What it has cost; none for a free one.</summary>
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
