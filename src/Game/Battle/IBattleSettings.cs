using Brindlefog.Battle.Traps;

namespace Brindlefog.Battle;

/// <summary>A fight that a feature wants to have fought.</summary>
public interface IBattleSettings
{
    Squad OwnSquad { get; }

    Squad EnemySquad { get; }

    ITraps OwnTraps { get; }

    long DurationInSeconds { get; }

    Backgrounds Background { get; }
}

public sealed record BattleSettings(
    Squad OwnSquad, Squad EnemySquad, ITraps OwnTraps, Backgrounds Background, long DurationInSeconds) : IBattleSettings;
