/*
 * Works out what a minion's shard count allows from the thresholds in rules.ShardRequirements,
 * told apart by their type. Setting Shards or WasSplit stores the value in data and then runs
 * UpdateProgression, which refreshes the flags and acquires slots. CountReached tells how many
 * thresholds of a type are met, and GetRequirement what one of them takes. What counts as new
 * comes from comparing the present shards with the count that MarkAsViewed last stored.
 */
namespace Brindlefog;

// Everything that shards unlock: recruiting the minion, its evolutions, its artefact slots and a second copy.
public sealed partial class Avatar
{
    public int Shards
    {
        get => data.Shards;
        private set => setProperty(() => data.Shards, StoreShards, value);
    }

    public bool IsRecruitable { get; private set => setProperty(ref field, value); }

    public int RequiredShardsForRecrution => GetRequirement(ShardProgressionType.Recruitable);

    /// <summary>
    /// Zero or less once the threshold is reached.
    /// </summary>
    public int RemainingRequiredShardsForRecrution => RequiredShardsForRecrution - Shards;

    public int RequiredShardsForAvatarSplit => GetRequirement(ShardProgressionType.Avatar);

    public int RemainingRequiredShardsForAvatarSplit => RequiredShardsForAvatarSplit - Shards;

    public int RequiredShardsForNextEvolution
    {
        get;
        set => setProperty(ref field, value);
    }

    /// <summary>The highest evolution level that its shards allow.</summary>
    public int PossibleEvolutions => CountReached(ShardProgressionType.Evolution);

    /// <summary>
    /// Each evolution threshold stands for one level, so with three of them level 3 is the last.
    /// </summary>
    public bool MaxEvolutionStepReached => EvolutionLevel >= GetThresholds(ShardProgressionType.Evolution).Count();

    public bool CanSplit { get; private set => setProperty(ref field, value); }

    public bool WasSplit
    {
        get => data.WasSplit;
        private set => setProperty(() => data.WasSplit, StoreSplit, value);
    }

    public CurrencyData SplitCost => new(rules.Costs.SplitCost);

    public int AllowedArtefactSlots => CountReached(ShardProgressionType.Artefact);

    public ShardProgressionConfig ShardProgression
    {
        get
        {
            // Picks the lowest threshold still ahead, or the highest one when all are reached. The
            // list must not be empty, because Last would throw.
            var ordered = rules.ShardRequirements.OrderBy(threshold => threshold.Requirement);
            return ordered.FirstOrDefault(threshold => threshold.Requirement > Shards) ?? ordered.Last();
        }
    }

    public int ShardRequirement => ShardProgression.Requirement;

    public bool HasNewArtefactSlot => HasNew(ShardProgressionType.Artefact) && ArtefactSlots.Any(slot => slot.CanUnlock);

    public bool IsNewlyEvolvable => CanEvolve && HasNew(ShardProgressionType.Evolution);

    public bool IsNewlyRecruitable => HasNew(ShardProgressionType.Recruitable);

    /// <summary>True if several thresholds were crossed since the player last looked. A single one has its own alert.</summary>
    public bool HasUnviewedProgressions => GetNewlyUnlockedProgressions().Skip(1).Any();

    /// <summary>Includes thresholds that the shards have fallen below since the player last looked.</summary>
    public IEnumerable<ShardProgressionConfig> GetNewlyUnlockedProgressions() => rules.ShardRequirements
        .Where(threshold => (Shards < threshold.Requirement) != (data.LastViewedShardCount < threshold.Requirement))
        .OrderBy(threshold => threshold.Requirement);

    public int RequiredShardsForArtefactSlot(int slot) => GetRequirement(ShardProgressionType.Artefact, slot) - Shards;

    public bool IsNewArtefactSlot(int slotIndex)
    {
        // Slots open in order, so the new ones are the last.
        var reached = ArtefactSlots.Count(slot => slot.LockType != ArtefactSlot.Type.Locked);
        // With three slots no longer locked and one artefact threshold newly crossed, 3 - 1 = 2,
        // so index 2 is new while 0 and 1 are not. Slots that are still locked pass as well, so
        // callers also check CanUnlock.
        return slotIndex >= reached - GetNewlyUnlockedProgressions().Count(threshold => threshold.Type == ShardProgressionType.Artefact);
    }

    /// <summary>
    /// Adds as long, because an int sum could wrap round to a negative count. The result stops at
    /// the limits of int.
    /// </summary>
    public void GainShards(int amount) => Shards = (int)Math.Clamp((long)Shards + amount, int.MinValue, int.MaxValue);

    /// <summary>Keeps the shards up to the threshold, because the copy has the rest.</summary>
    public void MarkAsSplit()
    {
        WasSplit = true;
        // With a threshold of 100, 130 shards become 100, while 80 would stay 80.
        Shards = Math.Clamp(Shards, 0, RequiredShardsForAvatarSplit);
    }

    public void MarkAsViewed()
    {
        data.LastViewedShardCount = Shards;
        // No property has this name. The slot view models listen for it to refresh their alerts.
        onPropertyChanged(nameof(MarkAsViewed));
    }

    void StoreShards(int shards)
    {
        data.Shards = shards;
        UpdateProgression();
    }

    void StoreSplit(bool wasSplit)
    {
        data.WasSplit = wasSplit;
        UpdateProgression();
    }

    /// <summary>
    /// Has to run after data has changed, because everything here is computed from the stored
    /// values.
    /// </summary>
    void UpdateProgression()
    {
        Index = toIndex(ShardId, EvolutionLevel);
        IsRecruitable = CountReached(ShardProgressionType.Recruitable) > 0;
        CanEvolve = EvolutionLevel < PossibleEvolutions;
        // Takes the first slots in order, one for each artefact threshold reached. It calls Aquire
        // again on slots acquired earlier, and takes none back if the shards fall.
        foreach (var slot in ArtefactSlots.Take(AllowedArtefactSlots))
            slot.Aquire();
        CanSplit = !WasSplit && CountReached(ShardProgressionType.Avatar) > 0;
    }

    IEnumerable<ShardProgressionConfig> GetThresholds(ShardProgressionType type) =>
        rules.ShardRequirements.Where(threshold => threshold.Type == type);

    /// <summary>
    /// A threshold counts as soon as the shards equal it: with thresholds of 10, 20 and 40, 20
    /// shards give 2.
    /// </summary>
    int CountReached(ShardProgressionType type) => GetThresholds(type).Count(threshold => threshold.Requirement <= Shards);

    /// <summary>
    /// The index follows the order in the rules, without sorting. If there is no such threshold,
    /// int.MaxValue makes it practically out of reach.
    /// </summary>
    int GetRequirement(ShardProgressionType type, int index = 0) =>
        GetThresholds(type).ElementAtOrDefault(index)?.Requirement ?? int.MaxValue;

    bool HasNew(ShardProgressionType type) => GetNewlyUnlockedProgressions().Any(threshold => threshold.Type == type);
}
