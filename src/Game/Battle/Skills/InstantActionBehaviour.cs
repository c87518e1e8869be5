namespace Brindlefog.Battle.Skills;

/// <summary>Reaches everybody in range at once: blows, cries, auras, healing.</summary>
public sealed class InstantActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    protected override void Act(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count; i++)
            Hit(targets[i], value, squad);
    }
}
