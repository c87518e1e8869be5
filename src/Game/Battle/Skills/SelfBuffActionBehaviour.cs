namespace Brindlefog;

/// <summary>Affects only its owner. It is used as soon as it is ready, whether enemies are near or not.</summary>
public sealed class SelfBuffActionBehaviour(SkillSlot slot) : ActionBehaviour(slot)
{
    /// <summary>A trap has no stats to change, so the skill is used up without an effect.</summary>
    public override ActionBehaviourResult Perform() =>
        Source is IBattleTarget ? base.Perform() : ActionBehaviourResult.Performed([]);

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value) =>
        OnHitTarget((IBattleTarget)Source, value, squad);

    private protected override bool FindTargets(ISquad squad, TargetList results) => true;
}
