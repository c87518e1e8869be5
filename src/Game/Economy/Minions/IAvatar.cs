namespace Brindlefog;

/// <summary>
/// A minion as every feature sees it. It never pays: whoever calls an operation has read the price here and taken it from the
/// wallet. "Max...Reached" tells that a level is the last one, "MaxReached..." the highest level there ever was.
/// </summary>
public interface IAvatar : IPropertyNotifier, IAvatarFilter, IAvatarDescription, ISummoningSource
{
    /// <summary>Raised when what it wears has changed, or the level of that.</summary>
    event Action? OnArtefactsUpdate;

    bool IsOnAMission { get; set; }
    bool IsOnReplication { get; set; }
    bool IsInDungeonBuilding { get; set; }

    /// <summary>Whether nothing else keeps it busy.</summary>
    bool IsAvailable { get; }

    string Id { get; }
    int ShardId { get; }
    string Name { get; }

    /// <summary>What the next shards lead to.</summary>
    ShardProgressionConfig ShardProgression { get; }
    int ShardRequirement { get; }

    bool IsRecruitable { get; }
    int RemainingRequiredShardsForRecrution { get; }
    int RequiredShardsForRecrution { get; }
    int RemainingRequiredShardsForAvatarSplit { get; }
    int RequiredShardsForAvatarSplit { get; }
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

    /// <summary>The skills gained by evolving.</summary>
    AvatarSpecialEvolution EvolutionSpecial { get; }

    bool CanSplit { get; }
    bool WasSplit { get; }
    void MarkAsSplit();
    CurrencyData SplitCost { get; }

    bool CanEvolve { get; }
    CurrencyData EvolutionUpgradeCost { get; }
    void Evolve(int amount);

    IEnumerable<Artefact> Artefacts { get; }

    /// <summary>How many slots its shards allow.</summary>
    int AllowedArtefactSlots { get; }

    /// <summary>How many slots were bought.</summary>
    int UnlockedArtefactSlots { get; }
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
