/*
 * Sends a minion towards the nearest living enemy at any distance, while AvatarBehaviour does the
 * moving and attacking.
 */
namespace Brindlefog;

/// <summary>Always attacks the nearest enemy.</summary>
public sealed class AggressiveBehaviour(IBattleAvatar self) : AvatarBehaviour(self)
{
    public override int Id => 1;

    public override string TitleKey => "avatar_behaviour_aggressive";

    public override string DescriptionKey => "avatar_behaviour_description_aggressive";

    protected override ISquadMember? GetNextTarget() => FindAnyTarget(Self.CurrentEnemySquad);

    /// <summary>
    /// Measures the range from the target's edge: with range 4 and radius 1, the minion approaches
    /// until 4.5, which is 0.9 of 5.
    /// </summary>
    protected override float GetDesiredTargetDistance(ISquadMember target) => AttackRange + target.Radius;
}
