namespace Brindlefog;

/// <summary>
/// Attacks enemies that come close, otherwise stays near the most wounded ally. A minion that can't support allies approaches the nearest
/// enemy instead.
/// </summary>
public sealed class SupportingBehaviour(IBattleAvatar self) : AvatarBehaviour(self)
{
    public override int Id => 3;

    public override string TitleKey => "avatar_behaviour_supporting";

    public override string DescriptionKey => "avatar_behaviour_description_supporting";

    protected override ISquadMember? GetNextTarget() =>
        FindTargetInAttackRange(Self.CurrentEnemySquad)
        ?? FindTargetToSupport(Self.CurrentOwnSquad)
        ?? FindAnyTarget(Self.CurrentEnemySquad);

    protected override float GetDesiredTargetDistance(ISquadMember target) =>
        (OnlySupportingCharactersLeft(Self.CurrentOwnSquad) ? AttackRange : SpecialRange) + target.Radius;
}
