namespace Brindlefog;

/// <summary>
/// Records every minion of which the player has ever had a shard, at each evolution level that it has reached, and rewards complete families.
/// </summary>
public sealed class Archive : Model
{
    readonly ArchiveData data;
    readonly Avatars avatars;
    readonly Rewards rewards;
    readonly PropertyBinding binding;

    public Archive(ArchiveConfig config, ArchiveData data, Avatars avatars, Rewards rewards)
    {
        (this.data, this.avatars, this.rewards) = (data, avatars, rewards);
        binding = new PropertyBinding()
            // Raised under the name of this method when the player gets shards.
            .Register(nameof(Avatars.GainSpecificShard), UpdateOwned)
            .Register(nameof(IAvatar.Index), UpdateOwned)
            .Register(nameof(IAvatar.EvolutionLevel), UpdateOwned)
            .Register(nameof(ArchiveCollection.Claimable), UpdateClaimableCollections)
            .Bind(avatars);
        UpdateOwned();
        Collections = [.. config.Collections.Select(family => own(new ArchiveCollection(family, data.GetOrCreateArchiveCollectionData(family), this)))];
        foreach (var collection in Collections)
            binding.Bind(collection);
        UpdateClaimableCollections();
    }

    public event Action<ArchiveCollection>? OnCollectionRewardClaimed;

    /// <summary>By <see cref="AvatarConfig.ID"/>. A change is also raised when nothing was added.</summary>
    public IReadOnlyList<int> Owned => data.Owned;

    public int OwnedCount { get; private set => setProperty(ref field, value); }

    /// <summary>Includes those whose reward was already claimed.</summary>
    public int ClaimableCollectionsCount { get; private set => setProperty(ref field, value); }

    public IReadOnlyList<ArchiveCollection> Collections { get; }

    public FilterData FilterData => data.FilterData;

    /// <summary>Every minion that can be won, at each evolution level.</summary>
    public IEnumerable<AvatarConfig> Configs => avatars.AvatarGenerator.ReceivableConfigs;

    public bool HasOwnedAvatar(int id) => data.Owned.Contains(id);

    /// <summary>Whether a reward can be claimed.</summary>
    public bool HasClaimableAchievement() => Collections.Any(collection => collection.HasClaimableAchievement);

    /// <summary>Pays the reward without any check. Use <see cref="ArchiveCollection.Claim"/> instead, which checks first.</summary>
    public void RewardCollection(ArchiveCollection collection)
    {
        rewards.Enqueue(new CurrencyData(collection.Reward.Currency, collection.Reward.TotalAmount));
        OnCollectionRewardClaimed?.Invoke(collection);
    }

    protected override void onDispose()
    {
        binding.Free(avatars);
        foreach (var avatar in avatars.AllAvatars)
            binding.Free(avatar);
    }

    void UpdateOwned()
    {
        foreach (var avatar in avatars.AllAvatars)
        {
            data.TryUpdateIDs(avatar.AllLowerIndexes);
            // Observe new minions, too.
            binding.Bind(avatar);
        }
        OwnedCount = data.Owned.Count;
        onPropertyChanged(nameof(Owned));
    }

    void UpdateClaimableCollections() => ClaimableCollectionsCount = Collections.Count(collection => collection.Claimable);
}
