namespace Brindlefog;

/// <summary>Attacks the nearest enemy, but retreats below half its health if the squad has a healer.</summary>
public sealed class RetreatingMeleeBehaviour(IBattleAvatar self) : AvatarBehaviour(self)
{
    const float LowHealthBoundary = 0.5f;
    const float MinRetreatingDistance = 5;
    const float RetreatingDistanceBuffer = 1;

    public override int Id => 2;

    public override string TitleKey => "avatar_behaviour_prudent";

    public override string DescriptionKey => "avatar_behaviour_description_prudent";

    protected override ISquadMember? GetNextTarget() => FindAnyTarget(Self.CurrentEnemySquad);

    /// <summary>The distance for the retreat is doubled, because a unit only moves away below half the desired distance.</summary>
    protected override float GetDesiredTargetDistance(ISquadMember target) =>
        Self.NormalizedHealth < LowHealthBoundary && AnyHealingCharacterInSquad(Self.CurrentOwnSquad)
            ? 2 * Math.Max(target.DesiredTargetDistance, MinRetreatingDistance) + RetreatingDistanceBuffer
            : AttackRange + target.Radius;
}
