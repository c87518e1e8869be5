namespace Brindlefog;

/// <summary>A family of minions: which of them the player has ever owned, and whether its reward was claimed.</summary>
public sealed class ArchiveCollection : Model
{
    readonly ArchiveCollectionConfig config;
    readonly ArchiveCollectionData data;
    readonly Archive archive;

    public ArchiveCollection(ArchiveCollectionConfig config, ArchiveCollectionData data, Archive archive)
    {
        (this.config, this.data, this.archive) = (config, data, archive);
        observe(archive, its => Update(its.Owned));
    }

    public int ID => config.ID;

    /// <summary>Localization key.</summary>
    public string Name => config.Name;

    public RewardCurrencyConfig Reward => config.Reward;

    /// <summary>The members, in the order of the archive.</summary>
    public IEnumerable<AvatarConfig> Configs => archive.Configs.Where(avatar => config.Ids.Contains(avatar.ID));

    /// <summary>From 0 to 1.</summary>
    public float OwnedRatio { get; private set => setProperty(ref field, value); }

    /// <summary>Whether the family is complete. Stays true after the reward was claimed.</summary>
    public bool Claimable { get; private set => setProperty(ref field, value); }

    public bool Claimed
    {
        get => data.Claimed;
        private set => setProperty(() => data.Claimed, claimed => data.Claimed = claimed, value);
    }

    public bool HasClaimableAchievement => Claimable && !Claimed;

    /// <summary>Does nothing if the family is incomplete or the reward was already claimed.</summary>
    public void Claim()
    {
        if (!HasClaimableAchievement)
            return;
        archive.RewardCollection(this);
        Claimed = true;
    }

    void Update(IReadOnlyList<int> owned)
    {
        var ownedCount = config.Ids.Count(owned.Contains);
        OwnedRatio = config.Ids.Count == 0 ? 0 : (float)ownedCount / config.Ids.Count;
        // An empty family would otherwise be complete from the start.
        Claimable = config.Ids.Count > 0 && ownedCount == config.Ids.Count;
    }
}
