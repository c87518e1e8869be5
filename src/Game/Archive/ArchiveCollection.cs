namespace Brindlefog;

/// <summary>A family of minions: who of them was met, and whether its reward was taken.</summary>
public sealed class ArchiveCollection : Model
{
    readonly ArchiveCollectionConfig config;
    readonly ArchiveCollectionData data;
    readonly Archive archive;

    public ArchiveCollection(ArchiveCollectionConfig config, ArchiveCollectionData data, Archive archive)
    {
        (this.config, this.data, this.archive) = (config, data, archive);
        follow(archive, its => Update(its.Owned));
    }

    public int ID => config.ID;

    /// <summary>The key of its name.</summary>
    public string Name => config.Name;

    public RewardCurrencyConfig Reward => config.Reward;

    /// <summary>Everybody who belongs to it, as the archive lists them.</summary>
    public IEnumerable<AvatarConfig> Configs => archive.Configs.Where(avatar => config.Ids.Contains(avatar.ID));

    /// <summary>From 0 to 1.</summary>
    public float OwnedRatio { get; private set => setProperty(ref field, value); }

    /// <summary>Whether it is complete. It stays so when the reward was taken.</summary>
    public bool Claimable { get; private set => setProperty(ref field, value); }

    public bool Claimed
    {
        get => data.Claimed;
        private set => setProperty(() => data.Claimed, claimed => data.Claimed = claimed, value);
    }

    public bool HasClaimableAchievement => Claimable && !Claimed;

    /// <summary>Takes the reward, if there is one to take.</summary>
    public void Claim()
    {
        if (!HasClaimableAchievement)
            return;
        archive.RewardCollection(this);
        Claimed = true;
    }

    void Update(IReadOnlyList<int> owned)
    {
        var met = config.Ids.Count(owned.Contains);
        OwnedRatio = config.Ids.Count == 0 ? 0 : (float)met / config.Ids.Count;
        // An empty family would be complete before anybody has come.
        Claimable = config.Ids.Count > 0 && met == config.Ids.Count;
    }
}
