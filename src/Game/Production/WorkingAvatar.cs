/*
 * Stands in for a minion wherever its interface is expected: nearly every member reads or calls
 * the wrapped minion at once, and nothing of it is cached. The wrapper itself stores just the
 * slot's limit, from which HasTooManyShards and Usability are computed on each read. Changes
 * travel the other way through ForwardChange, which the constructor subscribes to the minion and
 * onDispose removes, so that views bound to the wrapper update along with the minion. The setters
 * and upgrade methods change the shared minion itself, for everyone who holds it.
 */
namespace Brindlefog;

/// <summary>
/// Wraps a minion for a slot. Passes everything on to it, and adds the slot's limit of shards and a sort key. Disposing it
/// leaves the minion alone.
/// </summary>
public abstract class WorkingAvatar : ViewModel, IShardLimitedAvatar
{
    /// <summary>
    /// The limit is assigned directly to its property, and Avatar must be set before the
    /// subscription and before any forwarded member is used.
    /// </summary>
    protected WorkingAvatar(IAvatar avatar, int maxSlotCards)
    {
        (Avatar, MaxSlotCards) = (avatar, maxSlotCards);
        // From here on the minion refers to this wrapper and keeps it reachable, so whoever
        // creates a wrapper has to dispose it when the slot is done with it.
        avatar.PropertyChanged += ForwardChange;
    }

    /// <summary>
    /// Handlers are stored on the minion, not here. Disposing the wrapper doesn't remove them, so a
    /// subscriber has to take its own handler off again.
    /// </summary>
    public event Action? OnArtefactsUpdate { add => Avatar.OnArtefactsUpdate += value; remove => Avatar.OnArtefactsUpdate -= value; }

    /// <summary>The wrapped minion.</summary>
    public IAvatar Avatar { get; }

    /// <summary>
    /// Can change while the wrapper is in use; the next read of HasTooManyShards or Usability takes
    /// the new limit into account.
    /// </summary>
    public int MaxSlotCards { get; set => setProperty(ref field, value); }

    /// <summary>
    /// The limit itself is still accepted: with a limit of 10, 10 shards fit and 11 are too many.
    /// In Usability this counts 4, less than the 8 for availability, so an available minion above
    /// the limit (8) still ranks before an unavailable one within it (4).
    /// </summary>
    public bool HasTooManyShards => MaxSlotCards < Avatar.Shards;

    /// <summary>A sort key: available minions first, then those that the slot accepts.</summary>
    public int Usability => (IsAvailable ? 8 : 0) + (HasTooManyShards ? 0 : 4);

    /// <summary>Returns the wrapped minion, or the argument if it isn't wrapped.</summary>
    public static IAvatar Unwrap(IAvatar avatar) => avatar is WorkingAvatar { Avatar: var own } ? own : avatar;

    /// <summary>
    /// These three setters write through to the minion, so the state outlives the wrapper and shows
    /// in other wrappers of the same minion.
    /// </summary>
    public bool IsOnAMission { get => Avatar.IsOnAMission; set => Avatar.IsOnAMission = value; }
    public bool IsOnReplication { get => Avatar.IsOnReplication; set => Avatar.IsOnReplication = value; }
    public bool IsInDungeonBuilding { get => Avatar.IsInDungeonBuilding; set => Avatar.IsInDungeonBuilding = value; }
    public bool IsAvailable => Avatar.IsAvailable;
    public string Id => Avatar.Id;
    public int ShardId => Avatar.ShardId;
    public string Name => Avatar.Name;
    public ShardProgressionConfig ShardProgression => Avatar.ShardProgression;
    public int ShardRequirement => Avatar.ShardRequirement;
    public bool IsRecruitable => Avatar.IsRecruitable;
    public int RemainingRequiredShardsForRecrution => Avatar.RemainingRequiredShardsForRecrution;
    public int RequiredShardsForRecrution => Avatar.RequiredShardsForRecrution;
    public int RemainingRequiredShardsForAvatarSplit => Avatar.RemainingRequiredShardsForAvatarSplit;
    public int RequiredShardsForAvatarSplit => Avatar.RequiredShardsForAvatarSplit;
    public int RequiredShardsForNextEvolution => Avatar.RequiredShardsForNextEvolution;
    public bool MaxEvolutionStepReached => Avatar.MaxEvolutionStepReached;
    public int HealthUpgradeLevel => Avatar.HealthUpgradeLevel;
    public int MaxReachedHealthUpgradeLevel => Avatar.MaxReachedHealthUpgradeLevel;
    public CurrencyData HealthUpgradeCosts => Avatar.HealthUpgradeCosts;
    public bool MaxHealthUpgradeLevelReached => Avatar.MaxHealthUpgradeLevelReached;
    public int SpeedUpgradeLevel => Avatar.SpeedUpgradeLevel;
    public int MaxReachedSpeedUpgradeLevel => Avatar.MaxReachedSpeedUpgradeLevel;
    public CurrencyData SpeedUpgradeCosts => Avatar.SpeedUpgradeCosts;
    public bool MaxSpeedUpgradeLevelReached => Avatar.MaxSpeedUpgradeLevelReached;
    public int AttackUpgradeLevel => Avatar.AttackUpgradeLevel;
    public int MaxReachedAttackUpgradeLevel => Avatar.MaxReachedAttackUpgradeLevel;
    public CurrencyData AttackUpgradeCosts => Avatar.AttackUpgradeCosts;
    public bool MaxAttackUpgradeLevelReached => Avatar.MaxAttackUpgradeLevelReached;
    public IAction SpecialActionAtLevel(int level) => Avatar.SpecialActionAtLevel(level);
    public int MaxReachedSpecialUpgradeLevel => Avatar.MaxReachedSpecialUpgradeLevel;
    public CurrencyData SpecialUpgradeCosts => Avatar.SpecialUpgradeCosts;
    public bool MaxSpecialUpgradeLevelReached => Avatar.MaxSpecialUpgradeLevelReached;
    public AvatarSpecialEvolution EvolutionSpecial => Avatar.EvolutionSpecial;
    public bool CanSplit => Avatar.CanSplit;
    public bool WasSplit => Avatar.WasSplit;
    public void MarkAsSplit() => Avatar.MarkAsSplit();
    public CurrencyData SplitCost => Avatar.SplitCost;
    public bool CanEvolve => Avatar.CanEvolve;
    public CurrencyData EvolutionUpgradeCost => Avatar.EvolutionUpgradeCost;
    public void Evolve(int amount) => Avatar.Evolve(amount);
    public IEnumerable<Artefact> Artefacts => Avatar.Artefacts;
    public int AllowedArtefactSlots => Avatar.AllowedArtefactSlots;
    public int UnlockedArtefactSlots => Avatar.UnlockedArtefactSlots;
    public int RequiredShardsForArtefactSlot(int slot) => Avatar.RequiredShardsForArtefactSlot(slot);
    public int SelectedBehaviourId { get => Avatar.SelectedBehaviourId; set => Avatar.SelectedBehaviourId = value; }
    /// <summary>
    /// Neither this nor another forwarded call checks the slot's limit, which only affects
    /// HasTooManyShards and Usability. If the call makes the minion announce Shards, ForwardChange
    /// announces HasTooManyShards as well.
    /// </summary>
    public void GainShards(int amount) => Avatar.GainShards(amount);
    public void UpgradeHealth(int amount) => Avatar.UpgradeHealth(amount);
    public void UpgradeSpeed(int amount) => Avatar.UpgradeSpeed(amount);
    public void UpgradeAttack(int amount) => Avatar.UpgradeAttack(amount);
    public void UpgradeSpecial(int amount) => Avatar.UpgradeSpecial(amount);
    public void ResetUpgrades() => Avatar.ResetUpgrades();
    public bool HasNewArtefactSlot => Avatar.HasNewArtefactSlot;
    public bool IsNewlyEvolvable => Avatar.IsNewlyEvolvable;
    public bool IsNewlyRecruitable => Avatar.IsNewlyRecruitable;
    public bool IsNewArtefactSlot(int slotIndex) => Avatar.IsNewArtefactSlot(slotIndex);
    public bool HasUnviewedProgressions => Avatar.HasUnviewedProgressions;
    public void MarkAsViewed() => Avatar.MarkAsViewed();

    public int Index => Avatar.Index;
    public IEnumerable<int> AllLowerIndexes => Avatar.AllLowerIndexes;
    public AvatarFaction Faction => Avatar.Faction;
    public AvatarType Type => Avatar.Type;
    public Rarity Rarity => Avatar.Rarity;
    /// <summary>
    /// ForwardChange compares the names of the minion's changes with the name of this property, so
    /// both have to stay the same.
    /// </summary>
    public int Shards => Avatar.Shards;
    public int EvolutionLevel => Avatar.EvolutionLevel;
    public long Power => Avatar.Power;

    public float HealthValueAtCurrentLevel => Avatar.HealthValueAtCurrentLevel;
    public float HealthValueAtNextLevel => Avatar.HealthValueAtNextLevel;
    public float HealthValueAtLevel(int level) => Avatar.HealthValueAtLevel(level);
    public float SpeedValueAtCurrentLevel => Avatar.SpeedValueAtCurrentLevel;
    public float SpeedValueAtNextLevel => Avatar.SpeedValueAtNextLevel;
    public float SpeedValueAtLevel(int level) => Avatar.SpeedValueAtLevel(level);
    public IAction AttackActionAtCurrentLevel => Avatar.AttackActionAtCurrentLevel;
    public IAction AttackActionAtNextLevel => Avatar.AttackActionAtNextLevel;
    public IAction AttackActionAtLevel(int level) => Avatar.AttackActionAtLevel(level);
    public IAction SpecialActionAtCurrentLevel => Avatar.SpecialActionAtCurrentLevel;
    public IAction SpecialActionAtNextLevel => Avatar.SpecialActionAtNextLevel;
    public int SpecialUpgradeLevel => Avatar.SpecialUpgradeLevel;
    public float AttackRate => Avatar.AttackRate;
    public float CritChance => Avatar.CritChance;
    public float EvadeChance => Avatar.EvadeChance;

    public int Summons => Avatar.Summons;
    public void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition) =>
        Avatar.Summon(shardId, evolutionLevel, levelFnc, summonPosition);

    public IEnumerable<ArtefactSlot> ArtefactSlots => Avatar.ArtefactSlots;

    /// <summary>
    /// Ends only the notifications. Avatar is kept, so the forwarded members still work after
    /// disposal.
    /// </summary>
    protected override void onDispose() => Avatar.PropertyChanged -= ForwardChange;

    /// <summary>
    /// Runs for each change the minion announces, and raises it again on the wrapper, since views
    /// bound to the wrapper don't listen to the minion.
    /// </summary>
    void ForwardChange(object sender, PropertyChange change)
    {
        // The name can be passed on unchanged because the wrapper's properties are named like
        // those of the minion.
        onPropertyChanged(change.PropertyName);
        // The minion doesn't know the slot's limit and can't announce what depends on it. With a
        // limit of 10, going from 10 to 11 shards turns HasTooManyShards from false to true.
        if (change.PropertyName == nameof(Shards))
            onPropertyChanged(nameof(HasTooManyShards));
    }
}
