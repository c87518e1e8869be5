namespace Brindlefog;

/// <summary>Makes an enemy bleed, and heals the allies around it by the same amount in total.</summary>
public sealed class LifeDrainActionBehaviour(SkillSlot slot, ProjectileSettings settings)
    : ProjectileActionBehaviour(slot, settings)
{
    /// <summary>Passes on the own squad, because the area around the target is searched for allies.</summary>
    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value) =>
        base.OnPerform(targets, Source.CurrentOwnSquad, value);

    protected override void Arrive(IBattleTarget target, Vector3 position, float value, ISquad squad)
    {
        if (Area <= 0)
            return;
        var allies = FindTargetsInArea(squad, target.Position, except: target);
        Impacts.Bleeds(this, target, value);
        for (var i = 0; i < allies.Count; i++)
            Impacts.HealsOverTime(this, allies[i], value / allies.Count);
    }
}
