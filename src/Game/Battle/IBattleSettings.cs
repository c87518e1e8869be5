namespace Brindlefog;

/// <summary>A fight that a feature wants to have fought.</summary>
public interface IBattleSettings
{
    ISquad OwnSquad { get; }

    ISquad EnemySquad { get; }

    ITraps OwnTraps { get; }

    long DurationInSeconds { get; }

    Backgrounds Background { get; }
}

public sealed record BattleSettings(
    ISquad OwnSquad, ISquad EnemySquad, ITraps OwnTraps, Backgrounds Background, long DurationInSeconds) : IBattleSettings;
