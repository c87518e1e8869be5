namespace Brindlefog;

/// <summary>Remembers everybody whom the player has ever had, at every step, and pays for families that are complete.</summary>
public sealed class Archive : Model
{
    readonly ArchiveData data;
    readonly Avatars avatars;
    readonly Rewards rewards;
    readonly PropertyBinding news;

    public Archive(ArchiveConfig config, ArchiveData data, Avatars avatars, Rewards rewards)
    {
        (this.data, this.avatars, this.rewards) = (data, avatars, rewards);
        news = new PropertyBinding()
            .Register(nameof(Avatars.GainSpecificShard), UpdateOwned)
            .Register(nameof(IAvatar.Index), UpdateOwned)
            .Register(nameof(IAvatar.EvolutionLevel), UpdateOwned)
            .Register(nameof(ArchiveCollection.Claimable), UpdateClaimableCollections)
            .Bind(avatars);
        UpdateOwned();
        Collections = [.. config.Collections.Select(family => own(new ArchiveCollection(family, data.GetOrCreateArchiveCollectionData(family), this)))];
        foreach (var collection in Collections)
            news.Bind(collection);
        UpdateClaimableCollections();
    }

    public event Action<ArchiveCollection>? OnCollectionRewardClaimed;

    /// <summary>By <see cref="AvatarConfig.ID"/>. Told of whenever somebody may have come, also when nobody has.</summary>
    public IReadOnlyList<int> Owned => data.Owned;

    public int OwnedCount { get; private set => setProperty(ref field, value); }

    /// <summary>The complete ones, paid or not.</summary>
    public int ClaimableCollectionsCount { get; private set => setProperty(ref field, value); }

    public IReadOnlyList<ArchiveCollection> Collections { get; }

    public FilterData FilterData => data.FilterData;

    /// <summary>Whom the archive lists: everybody who can be won, at every step.</summary>
    public IEnumerable<AvatarConfig> Configs => avatars.AvatarGenerator.ReceivableConfigs;

    public bool HasOwnedAvatar(int id) => data.Owned.Contains(id);

    /// <summary>Whether a reward waits.</summary>
    public bool HasClaimableAchievement() => Collections.Any(collection => collection.HasClaimableAchievement);

    /// <summary>Pays. <see cref="ArchiveCollection.Claim"/> asks first whether it may.</summary>
    public void RewardCollection(ArchiveCollection collection)
    {
        rewards.Enqueue(new CurrencyData(collection.Reward.Currency, collection.Reward.TotalAmount));
        OnCollectionRewardClaimed?.Invoke(collection);
    }

    protected override void onDispose()
    {
        news.Free(avatars);
        foreach (var avatar in avatars.AllAvatars)
            news.Free(avatar);
    }

    void UpdateOwned()
    {
        foreach (var avatar in avatars.AllAvatars)
        {
            data.TryUpdateIDs(avatar.AllLowerIndexes);
            // Who has just come is followed from now on.
            news.Bind(avatar);
        }
        OwnedCount = data.Owned.Count;
        onPropertyChanged(nameof(Owned));
    }

    void UpdateClaimableCollections() => ClaimableCollectionsCount = Collections.Count(collection => collection.Claimable);
}
