namespace Brindlefog;

/// <summary>A minion in a fight.</summary>
public interface IBattleAvatar : ISquadMember
{
    Func<StatBonus> StatBonusFunc { get; }

    string Name { get; }

    int ShardId { get; }

    int EvolutionLevel { get; }

    Rarity Rarity { get; }

    AvatarFaction Faction { get; }

    float Speed { get; }

    IAction AttackAction { get; }

    IAction SpecialAction { get; }

    bool IsTargetingAllies { get; }

    int SpecialUpgradeLevel { get; }

    int SpecialEvolution1UpgradeLevel { get; }

    int SpecialEvolution2UpgradeLevel { get; }

    /// <summary>The minion as the stat screens read it.</summary>
    IAvatarDescription AvatarDescription { get; }

    /// <summary>Walks along the offset as far as it gets in this time, at most to its end.</summary>
    void MoveTowards(Vector3 targetPositionOffset, float deltaTime);

    /// <summary>The minion remembers the choice for its next fights.</summary>
    void SetBehaviour(AvatarBehaviour newBehaviour);

    ActionBehaviourResult TryPerformAttack();

    ActionBehaviourResult TryPerformSpecial();
}
