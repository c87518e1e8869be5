namespace Brindlefog;

/// <summary>
/// A projectile that flies on from whoever it kills, to everybody in range of the dead. It looks for the weakest, because it
/// lives on kills.
/// </summary>
/// <param name="carry">What a jump takes along, from the value of the hit and the health that it found.</param>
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
