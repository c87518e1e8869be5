using System.Numerics;

namespace Brindlefog.Battle.Skills;

/// <summary>Soaks its targets and everybody within its area around the first of them. Who is both is soaked twice.</summary>
public sealed class SplashActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    protected override void Act(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count; i++)
            Hit(targets[i], value, squad);

        var first = targets[0];
        foreach (var member in squad.Members)
            if (!member.IsDead && member != first
                && Vector3.DistanceSquared(member.Position, first.Position) <= Area * Area)
                Hit(member, value, squad);
    }
}
