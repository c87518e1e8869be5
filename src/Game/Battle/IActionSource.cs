using Brindlefog.Battle.Effects;
using Brindlefog.Battle.Skills;
using Brindlefog.Framework.Lists;

namespace Brindlefog.Battle;

/// <summary>Who uses skills.</summary>
public interface IActionSource : IBattlePlaceable, ISummoningSource
{
    /// <summary>Which of its looks a projectile takes: the evolution step of a minion, 0 for all others.</summary>
    int ActionVariant { get; }

    /// <summary>In percent.</summary>
    float TotalCritChance { get; }

    /// <summary>In percent.</summary>
    float TotalAccuracy { get; }

    /// <summary>Its friends of the moment. Who is hexed takes the other side for them.</summary>
    Squad CurrentOwnSquad { get; }

    Squad CurrentEnemySquad { get; }

    IReadOnlyObservableList<Projectile> Projectiles { get; }

    void InitializeSquads(Squad own, Squad enemy);

    void ApplyEffect(Effect effect);

    /// <summary>The projectile starts to fly in the next update.</summary>
    void AddProjectile(Projectile projectile);
}
