namespace Brindlefog;

/// <summary>A minion in a fight.</summary>
public interface IBattleAvatar : ISquadMember
{
    /// <summary>Returns the current bonuses from outside the fight, such as boosts.</summary>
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

    /// <summary>For screens that show the minion's stats.</summary>
    IAvatarDescription AvatarDescription { get; }

    /// <summary>Moves along the offset at the unit's speed, at most to its end.</summary>
    void MoveTowards(Vector3 targetPositionOffset, float deltaTime);

    /// <summary>The choice is saved with the minion.</summary>
    void SetBehaviour(AvatarBehaviour newBehaviour);

    ActionBehaviourResult TryPerformAttack();

    ActionBehaviourResult TryPerformSpecial();
}
