namespace Brindlefog;

/// <summary>A participant that uses skills.</summary>
public interface IActionSource : IBattlePlaceable, IEffectApplicant, IProjectileSpawner, ISummoningSource, ISquadHolder
{
    /// <summary>The variant of its projectiles' pictures: the evolution level of a minion, 0 for all others.</summary>
    int ActionVariant { get; }

    /// <summary>In percent.</summary>
    float TotalCritChance { get; }

    /// <summary>In percent.</summary>
    float TotalAccuracy { get; }
}
