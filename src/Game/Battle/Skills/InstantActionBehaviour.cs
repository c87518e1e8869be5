namespace Brindlefog;

/// <summary>Affects all targets at once: melee attacks, cries, auras and healing.</summary>
public sealed class InstantActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count; i++)
            OnHitTarget(targets[i], value, squad);
    }
}
