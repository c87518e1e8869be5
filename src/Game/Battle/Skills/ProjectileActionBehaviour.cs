namespace Brindlefog;

/// <summary>
/// Sends a projectile to each target. A homing one hits its target, and all units within the skill's area around it. Any other
/// hits only those within the area around its destination. The strength is fixed at the launch, the hit is decided on arrival.
/// </summary>
public class ProjectileActionBehaviour(SkillSlot slot, ProjectileSettings settings) : ActionBehaviour(slot)
{
    protected ProjectileSettings Settings => settings;

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count; i++)
        {
            var target = targets[i];
            Launch(settings, Source.Position, target, position => Arrive(target, position, value, squad));
        }
    }

    protected void Launch(ProjectileSettings projectile, Vector3 from, IBattleTarget target, Action<Vector3> onArrival) =>
        Source.AddProjectile(new(projectile, from, target, target.Position, onArrival));

    protected void Launch(ProjectileSettings projectile, Vector3 from, Vector3 to, Action<Vector3> onArrival) =>
        Source.AddProjectile(new(projectile, from, target: null, to, onArrival));

    protected virtual void Arrive(IBattleTarget target, Vector3 position, float value, ISquad squad)
    {
        if (settings.IsHoming)
            OnHitTarget(target, value, squad);
        if (Area <= 0)
            return;
        var units = settings.IsHoming ? FindTargetsInArea(squad, target.Position, except: target) : FindTargetsInArea(squad, position);
        OnHitTargets(units, position, value, squad);
    }

    /// <param name="units">The units around the arrival, nearest first, without a target that was already hit.</param>
    protected virtual void OnHitTargets(IReadOnlyList<IBattleTarget> units, Vector3 position, float value, ISquad squad)
    {
        for (var i = 0; i < units.Count; i++)
            OnHitTarget(units[i], value, squad);
    }
}
