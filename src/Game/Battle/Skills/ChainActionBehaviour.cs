namespace Brindlefog;

/// <summary>
/// A projectile that jumps on if it kills its target, to all enemies in range of the dead one. It chooses the weakest target,
/// because it depends on kills.
/// </summary>
/// <param name="getNextValue">Returns the strength of the next hit, from the strength of this one and the health that the target had.</param>
public sealed class ChainActionBehaviour(SkillSlot slot, ProjectileSettings settings, Func<float, float, float> getNextValue)
    : ProjectileActionBehaviour(slot, settings)
{
    readonly TargetList nextTargets = new(slot.Action.Targets);

    public override void OnHitTarget(IBattleTarget target, float value, ISquad squad)
    {
        var health = target.Health;
        base.OnHitTarget(target, value, squad);
        var nextValue = getNextValue(value, health);
        if (!target.IsDead || nextValue <= 0)
            return;
        FindTargetsInRange(squad, target, nextTargets);
        for (var i = 0; i < nextTargets.Count; i++)
        {
            var nextTarget = nextTargets[i];
            Launch(Settings, target.Position, nextTarget, _ => OnHitTarget(nextTarget, nextValue, squad));
        }
    }
}
