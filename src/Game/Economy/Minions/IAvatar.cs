namespace Brindlefog;

/// <summary>
/// A minion. Its methods charge nothing: the caller takes the price from the wallet first. "Max...Reached" means that there
/// is no further level, "MaxReached..." is the highest level ever reached.
/// </summary>
public interface IAvatar : IPropertyNotifier, IAvatarFilter, IAvatarDescription, ISummoningSource
{
    /// <summary>Raised when an artefact was put on, taken off or upgraded.</summary>
    event Action? OnArtefactsUpdate;

    bool IsOnAMission { get; set; }
    bool IsOnReplication { get; set; }
    bool IsInDungeonBuilding { get; set; }

    /// <summary>False during a mission, a replication or work in the mines.</summary>
    bool IsAvailable { get; }

    string Id { get; }
    int ShardId { get; }
    string Name { get; }

    /// <summary>The next threshold above its shards, or the last one.</summary>
    ShardProgressionConfig ShardProgression { get; }
    int ShardRequirement { get; }

    /// <summary>True if the minion has enough shards. Only then can the player use it.</summary>
    bool IsRecruitable { get; }
    int RemainingRequiredShardsForRecrution { get; }
    int RequiredShardsForRecrution { get; }
    int RemainingRequiredShardsForAvatarSplit { get; }
    int RequiredShardsForAvatarSplit { get; }

    /// <summary>Not in use: always 0.</summary>
    int RequiredShardsForNextEvolution { get; }

    bool MaxEvolutionStepReached { get; }

    int HealthUpgradeLevel { get; }
    int MaxReachedHealthUpgradeLevel { get; }
    CurrencyData HealthUpgradeCosts { get; }
    bool MaxHealthUpgradeLevelReached { get; }

    int SpeedUpgradeLevel { get; }
    int MaxReachedSpeedUpgradeLevel { get; }
    CurrencyData SpeedUpgradeCosts { get; }
    bool MaxSpeedUpgradeLevelReached { get; }

    int AttackUpgradeLevel { get; }
    int MaxReachedAttackUpgradeLevel { get; }
    CurrencyData AttackUpgradeCosts { get; }
    bool MaxAttackUpgradeLevelReached { get; }

    IAction SpecialActionAtLevel(int level);
    int MaxReachedSpecialUpgradeLevel { get; }
    CurrencyData SpecialUpgradeCosts { get; }
    bool MaxSpecialUpgradeLevelReached { get; }

    AvatarSpecialEvolution EvolutionSpecial { get; }

    /// <summary>Whether the player can buy a second copy of the minion.</summary>
    bool CanSplit { get; }
    bool WasSplit { get; }
    void MarkAsSplit();
    CurrencyData SplitCost { get; }

    bool CanEvolve { get; }
    CurrencyData EvolutionUpgradeCost { get; }
    void Evolve(int amount);

    IEnumerable<Artefact> Artefacts { get; }

    /// <summary>The number of slots that its shards allow.</summary>
    int AllowedArtefactSlots { get; }

    /// <summary>The number of slots that were bought.</summary>
    int UnlockedArtefactSlots { get; }

    /// <summary>How many shards are still missing. Negative if there are more than the slot needs.</summary>
    int RequiredShardsForArtefactSlot(int slot);

    int SelectedBehaviourId { get; set; }

    void GainShards(int amount);
    void UpgradeHealth(int amount);
    void UpgradeSpeed(int amount);
    void UpgradeAttack(int amount);
    void UpgradeSpecial(int amount);
    void ResetUpgrades();

    bool HasNewArtefactSlot { get; }
    bool IsNewlyEvolvable { get; }
    bool IsNewlyRecruitable { get; }
    bool IsNewArtefactSlot(int slotIndex);
    bool HasUnviewedProgressions { get; }
    void MarkAsViewed();
}
