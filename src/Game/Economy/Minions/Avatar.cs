/*
 * Keeps one minion's live state in step with the saved data it was built from. Setters for saved
 * values write straight into that data and raise change events, while fixed traits come from the
 * configuration of the current evolution level. The constructor builds the artefact slots from the
 * save and then binds them, so that later changes in a slot flow back into the data through the
 * handlers. Evolving switches the configuration and hands the new one to EvolutionSpecial. A
 * summoned helper owns no slots and reads those of its summoner.
 */
namespace Brindlefog;

/// <summary>
/// A minion: its saved data, which it changes in place, and its configuration. Also a summoned helper or another player's
/// minion.
/// </summary>
public sealed partial class Avatar : ViewModel, IAvatar
{
    public const int SlotCount = 3;

    readonly IReadOnlyList<AvatarConfig> configs;
    readonly AvatarData data;
    readonly AvatarProgressionConfig progression;
    readonly AvatarsConfig rules;
    readonly Func<int, int, int> toIndex;
    readonly ISummoningSource? summoner;
    /// <summary>
    /// Stays empty for a summoned helper, so the code that binds and disposes slots leaves the
    /// summoner's alone. Use ArtefactSlots for the slots that take effect.
    /// </summary>
    readonly IReadOnlyList<ArtefactSlot> slots = [];
    readonly PropertyBinding slotBinding;

    /// <param name="configs">One for each evolution level, in ascending order.</param>
    /// <param name="toIndex">Returns the <see cref="AvatarConfig.ID"/> for a shard id and an evolution level.</param>
    /// <param name="summoner">Summoned this helper in a fight, and shares its own artefact slots with it. Null for all other minions.</param>
    public Avatar(
        IReadOnlyList<AvatarConfig> configs, AvatarData data, AvatarProgressionConfig progression, AvatarsConfig rules,
        ArtefactGenerator artefactGenerator, Func<int, int, int> toIndex, ISummoningSource? summoner = null)
    {
        this.configs = configs;
        this.data = data;
        this.progression = progression;
        this.rules = rules;
        this.toIndex = toIndex;
        this.summoner = summoner;
        if (summoner is null)
            slots = CreateSlots(artefactGenerator);
        UpdateProgression();
        slotBinding = new PropertyBinding()
            .Register(nameof(ArtefactSlot.Artefact), OnSlotArtefactChanged)
            .Register(nameof(Artefact.Level), UpdateSavedArtefacts)
            .Register(nameof(ArtefactSlot.LockType), UpdateUnlockedSlots);
        // Binding comes after the slots are filled, so loading them doesn't run the handlers that
        // rewrite the saved artefacts.
        foreach (var slot in slots)
            slotBinding.Bind(slot);
        // EvolutionLevel must not be set before this point, because StoreEvolutionLevel calls
        // EvolutionSpecial.
        EvolutionSpecial = new AvatarSpecialEvolution(
            this, Config, data, progression, rules.AbilityCosts, rules.Specialization);
    }

    public event Action? OnArtefactsUpdate;

    public string Id => data.Id;

    public int ShardId => Config.ShardId;

    public string Name => Config.Name;

    public AvatarFaction Faction => Config.Faction;

    public AvatarType Type => Config.Type;

    public Rarity Rarity => Config.Rarity;

    public float CritChance => Config.CritChance;

    public float EvadeChance => Config.EvadeChance;

    public int Index { get; private set => setProperty(ref field, value); } = -1;

    /// <summary>
    /// Includes the current level: at evolution level 2 it yields the indexes for levels 0, 1 and
    /// 2.
    /// </summary>
    public IEnumerable<int> AllLowerIndexes =>
        Enumerable.Range(0, EvolutionLevel + 1).Select(evolution => toIndex(ShardId, evolution));

    /// <summary>
    /// The cast makes the whole sum run in long, so high levels can't overflow an int. Evolution
    /// and artefacts don't count.
    /// </summary>
    public long Power => (long)HealthUpgradeLevel + SpeedUpgradeLevel + AttackUpgradeLevel + SpecialUpgradeLevel;

    /// <summary>A sort key: recruited minions before others, then available ones before busy ones.</summary>
    public int Usability => (IsRecruitable ? 8 : 0) + (IsAvailable ? 4 : 0);

    public bool IsAvailable => !IsOnAMission && !IsOnReplication && !IsInDungeonBuilding;

    /// <summary>
    /// The three busy flags live in this object and not in the saved data, so a newly created
    /// minion is available until one is set.
    /// </summary>
    public bool IsOnAMission { get; set => SetBusy(ref field, value, nameof(IsOnAMission)); }

    public bool IsOnReplication { get; set => SetBusy(ref field, value, nameof(IsOnReplication)); }

    public bool IsInDungeonBuilding { get; set => SetBusy(ref field, value, nameof(IsInDungeonBuilding)); }

    public int SelectedBehaviourId
    {
        get => data.SelectedBehaviour;
        set => setProperty(
            () => data.SelectedBehaviour, id => data.SelectedBehaviour = id, value);
    }

    public AvatarSpecialEvolution EvolutionSpecial { get; }

    public int EvolutionLevel
    {
        get => data.EvolutionLevel;
        private set => setProperty(() => data.EvolutionLevel, StoreEvolutionLevel, value);
    }

    public bool CanEvolve { get; private set => setProperty(ref field, value); }

    public CurrencyData EvolutionUpgradeCost => new(rules.Costs.GetEvolutionUpgradeCost(EvolutionLevel));

    public IEnumerable<ArtefactSlot> ArtefactSlots => summoner?.ArtefactSlots ?? slots;

    public IEnumerable<Artefact> Artefacts => ArtefactSlots.Select(slot => slot.Artefact).OfType<Artefact>();

    public int UnlockedArtefactSlots => data.UnlockedArtefactSlots;

    /// <summary>Only minions in a fight can summon, and those are a <see cref="BattleAvatar"/>.</summary>
    public int Summons => 0;

    /// <summary>
    /// The limit covers a minion with fewer configurations than its evolution level: with a single
    /// entry, level 2 still uses entry 0.
    /// </summary>
    AvatarConfig Config => configs[Math.Min(data.EvolutionLevel, configs.Count - 1)];

    public void Summon(int shardId, int evolutionLevel, Func<IBattleAvatar, int> levelFnc, Vector3 summonPosition) { }

    /// <summary>
    /// The saved data caps the level at MAX_EVOLUTION_LEVEL, so evolving from 2 leaves it at 2. The
    /// price isn't taken here.
    /// </summary>
    public void Evolve(int amount)
    {
        EvolutionLevel += amount;
        MarkAsViewed();
        Sounds.Play("Evolve");
    }

    protected override void onDispose()
    {
        foreach (var slot in slots)
        {
            // Unbinding first keeps changes during a slot's disposal from reaching the saved
            // artefacts.
            slotBinding.Free(slot);
            slot.Dispose();
        }
        base.onDispose();
    }

    /// <summary>
    /// The inner Math.Min is needed because Clamp throws if its lower limit is above the upper one.
    /// With 2 saved artefacts and a saved count of 0, 2 slots become unlocked.
    /// </summary>
    ArtefactSlot[] CreateSlots(ArtefactGenerator artefactGenerator)
    {
        // Slots that hold an artefact are unlocked, whatever number was saved.
        data.UnlockedArtefactSlots = Math.Clamp(data.UnlockedArtefactSlots, Math.Min(data.Artefacts.Count, SlotCount), SlotCount);
        var result = new ArtefactSlot[SlotCount];
        for (var i = 0; i < SlotCount; i++)
        {
            // With 1 slot unlocked and 2 allowed, the states are Unlocked, Unlockable and Locked.
            var state = i < data.UnlockedArtefactSlots ? ArtefactSlot.Type.Unlocked
                : i < AllowedArtefactSlots ? ArtefactSlot.Type.Unlockable
                : ArtefactSlot.Type.Locked;
            var artefact = i < data.Artefacts.Count ? artefactGenerator.Generate(data.Artefacts[i]) : null;
            // Each slot receives the one before it, so they must be built in ascending order.
            result[i] = new ArtefactSlot(i, state, artefact, artefactGenerator.CostConfig, i > 0 ? result[i - 1] : null);
        }
        return result;
    }

    void StoreEvolutionLevel(int evolutionLevel)
    {
        // The level must be stored first, because Config is looked up by it and would otherwise
        // still be the old one below.
        data.EvolutionLevel = evolutionLevel;
        UpdateProgression();
        EvolutionSpecial.UpdateConfig(Config);
    }

    void SetBusy(ref bool flag, bool value, string name)
    {
        // IsAvailable is computed, so its event has to be raised by hand. It also comes when the
        // result stays the same, as when a second flag is set.
        if (setProperty(ref flag, value, name))
            onPropertyChanged(nameof(IsAvailable), this, IsAvailable);
    }

    void OnSlotArtefactChanged(VMPropertyChangedEventArgs change)
    {
        // Saving comes first, so listeners to the event below find the data up to date.
        UpdateSavedArtefacts();
        onPropertyChanged(
            nameof(ArtefactSlot.Artefact), change.Sender<ArtefactSlot>(), change.NewValue<Artefact?>(), change.OldValue<Artefact?>(), this);
    }

    /// <summary>
    /// Rebuilds the whole list in slot order. Clearing it first loses nothing, because Artefacts
    /// reads the slots and not this list.
    /// </summary>
    void UpdateSavedArtefacts()
    {
        data.Artefacts.Clear();
        data.Artefacts.AddRange(Artefacts.Select(artefact => artefact.Data));
        OnArtefactsUpdate?.Invoke();
    }

    /// <summary>
    /// Only a number is saved, and CreateSlots unlocks that many slots counted from the first.
    /// </summary>
    void UpdateUnlockedSlots() => setProperty(
        () => data.UnlockedArtefactSlots,
        count => data.UnlockedArtefactSlots = count,
        slots.Count(slot => slot.LockType == ArtefactSlot.Type.Unlocked),
        nameof(UnlockedArtefactSlots));
}
