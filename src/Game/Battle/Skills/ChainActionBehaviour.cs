namespace Brindlefog;

/// <summary>
/// A projectile that jumps on if it kills its target, to all enemies in range of the dead one. It chooses the weakest target,
/// because it depends on kills.
/// </summary>
/// <param name="carry">Returns the strength of the next hit, from the strength of this one and the health that the target had.</param>
public sealed class ChainActionBehaviour(SkillSlot slot, ProjectileSettings settings, Func<float, float, float> carry)
    : ProjectileActionBehaviour(slot, settings)
{
    readonly TargetList next = new(slot.Action.Targets);

    public override void OnHitTarget(IBattleTarget target, float value, ISquad squad)
    {
        var health = target.Health;
        base.OnHitTarget(target, value, squad);
        var remaining = carry(value, health);
        if (!target.IsDead || remaining <= 0)
            return;
        FindTargetsInRange(squad, target, next);
        for (var i = 0; i < next.Count; i++)
        {
            var victim = next[i];
            Launch(Settings, target.Position, victim, _ => OnHitTarget(victim, remaining, squad));
        }
    }
}
