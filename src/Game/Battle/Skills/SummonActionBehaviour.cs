namespace Brindlefog;

/// <summary>
/// Summons one minion for each target. They appear halfway to the nearest enemy; with a duration of 2 or more, right in front of
/// the farthest one.
/// </summary>
public sealed class SummonActionBehaviour : ActionBehaviour
{
    const float DistanceToTarget = 1.2f;

    readonly bool isTargetingFarthestEnemy;

    public SummonActionBehaviour(SkillSlot slot) : base(slot)
    {
        isTargetingFarthestEnemy = Duration >= 2;
        TargetChoice = isTargetingFarthestEnemy ? TargetChoice.Farthest : TargetChoice.Nearest;
    }

    /// <summary>The highest number of living summoned minions.</summary>
    int MaxSummons => Source is IBoss boss ? boss.Level : (int)Area;

    protected override void OnPerform(IReadOnlyList<IBattleTarget> targets, ISquad squad, float value)
    {
        for (var i = 0; i < targets.Count && Source.Summons < MaxSummons; i++)
            Source.Summon(SummonId, SummonEvo, GetLevel, GetSummonPosition(targets[i].Position));
    }

    private protected override bool FindTargets(ISquad squad, TargetList results) =>
        Source.Summons < MaxSummons && base.FindTargets(squad, results);

    Vector3 GetSummonPosition(Vector3 target)
    {
        var offset = Source.Position - target;
        if (!isTargetingFarthestEnemy)
            return target + offset / 2;
        return offset == Vector3.Zero ? target : target + Vector3.Normalize(offset) * DistanceToTarget;
    }

    /// <summary>
    /// A summoned minion has the level of the skill that summons it. Bosses determine the level themselves, and traps can't
    /// summon.
    /// </summary>
    int GetLevel(IBattleAvatar summoner) => Slot switch
    {
        SpecialActionType.DefaultSpecial => summoner.SpecialUpgradeLevel,
        SpecialActionType.Evolution1Special => summoner.SpecialEvolution1UpgradeLevel,
        SpecialActionType.Evolution2Special => summoner.SpecialEvolution2UpgradeLevel,
        _ => 0,
    };
}
