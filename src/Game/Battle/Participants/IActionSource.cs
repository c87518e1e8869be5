namespace Brindlefog;

/// <summary>Who uses skills.</summary>
public interface IActionSource : IBattlePlaceable, IEffectApplicant, IProjectileSpawner, ISummoningSource, ISquadHolder
{
    /// <summary>Which of its looks a projectile takes: the evolution step of a minion, 0 for all others.</summary>
    int ActionVariant { get; }

    /// <summary>In percent.</summary>
    float TotalCritChance { get; }

    /// <summary>In percent.</summary>
    float TotalAccuracy { get; }
}
