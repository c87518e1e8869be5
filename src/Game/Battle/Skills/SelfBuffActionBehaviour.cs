namespace Brindlefog;

/// <summary>Changes its owner alone, as soon as it is ready and whoever is near.</summary>
public sealed class SelfBuffActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    /// <summary>A trap has nothing that could be changed: it spends itself in vain.</summary>
    public override ActionBehaviourResult Perform() =>
        Source is IBattleTarget ? base.Perform() : ActionBehaviourResult.Performed([]);

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value) =>
        OnHitTarget((IBattleTarget)Source, value, squad);

    private protected override bool FindTargets(ISquad squad, TargetList found) => true;
}
