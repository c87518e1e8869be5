namespace Brindlefog;

/// <summary>Hits its targets, and all units within its area around the first one. Other targets in this area are hit twice.</summary>
public sealed class SplashActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count; i++)
            OnHitTarget(targets[i], value, squad);

        var first = targets[0];
        foreach (var member in squad.Members)
            if (!member.IsDead && member != first
                && Vector3.DistanceSquared(member.Position, first.Position) <= Area * Area)
                OnHitTarget(member, value, squad);
    }
}
