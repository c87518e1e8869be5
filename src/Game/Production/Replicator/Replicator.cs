namespace Brindlefog;

/// <summary>Copies minions: produces shards of a minion for souls, which takes time.</summary>
public sealed class Replicator : Model
{
    readonly ReplicatorData data;
    readonly Func<DateTime> getNow;
    readonly Avatars avatars;
    readonly Rewards rewards;

    /// <param name="getNow">The game's clock, in UTC.</param>
    public Replicator(ReplicatorConfig config, ReplicatorData data, Func<DateTime> getNow, Avatars avatars, Rewards rewards)
    {
        (Config, this.data, this.getNow, this.avatars, this.rewards) = (config, data, getNow, avatars, rewards);
        AddSlots();
    }

    public ReplicatorConfig Config { get; }

    /// <summary>The slots that were bought, and the next one for sale.</summary>
    public IReadOnlyList<ReplicatorSlot> Slots { get; private set => setProperty(ref field, value); } = [];

    /// <summary>There are shards to collect.</summary>
    public bool HasFinishedReplicatedMinion { get; private set => setProperty(ref field, value); }

    /// <summary>The saved filter for the list of minions that could be copied.</summary>
    public FilterData FilterData => data.FilterData;

    /// <summary>Call this after the price was paid.</summary>
    public void BuySlot(ReplicatorSlot slot)
    {
        if (slot.IsUnlocked)
            return;
        slot.Unlock();
        AddSlots();
    }

    public void Update()
    {
        // This runs in every frame, and foreach would allocate an enumerator.
        var slots = Slots;
        for (var i = 0; i < slots.Count; i++)
            slots[i].Update();
    }

    protected override void onDispose()
    {
        foreach (var slot in Slots)
            slot.Dispose();
    }

    /// <summary>Adds the next slot for sale. Saved slots that are no longer configured are ignored, but kept.</summary>
    void AddSlots()
    {
        data.AddMissing(Config.SlotUnlocks);
        var existing = Slots;
        ReplicatorSlot[] added =
        [
            .. from unlock in Config.SlotUnlocks
               orderby unlock.SlotIndex
               let record = data.Slots.FirstOrDefault(record => record.ConfigId == unlock.SlotIndex)
               where record is not null && existing.All(slot => slot.Index != unlock.SlotIndex)
               select new ReplicatorSlot(record, unlock, Config, getNow, avatars, rewards),
        ];
        if (added.Length == 0)
            return;
        Slots = [.. existing, .. added];
        foreach (var slot in added)
            observe(slot, () => HasFinishedReplicatedMinion = Slots.Any(other => other.IsFinished), nameof(ReplicatorSlot.IsFinished));
    }
}
