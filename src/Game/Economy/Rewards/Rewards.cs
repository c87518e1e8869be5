namespace Brindlefog;

/// <summary>
/// Gives out what players win. Features add rewards to saved queues, and a dialog shows and credits them one by one. Until
/// then a reward stays in its queue, even over a restart.
/// </summary>
public sealed partial class Rewards(
    RewardsData rewardsData, Currencies currencies, Avatars avatars, Artefacts artefacts, IGoldBoost reset, Ads ads,
    ITrapStock traps, IProfileUnlocks profile, IPassUnlocks passes, FeatureDependencies dependencies)
    : ViewModel, IRewardService<RewardConfig>
{
    bool forceReward;

    public CurrencyData? NextCurrencyReward { get; private set => setProperty(ref field, value); }

    public ShardRewardGenerationData? NextShardRewardGeneration { get; private set => setProperty(ref field, value); }

    public ArtefactRewardGenerationData? NextArtefactRewardGeneration { get; private set => setProperty(ref field, value); }

    public EvolutionStoneRewardGenerationData? NextEvolutionStoneReward { get; private set => setProperty(ref field, value); }

    public RewardTrapConfig? NextTrapReward { get; private set => setProperty(ref field, value); }

    public RewardAdFreeTimeConfig? NextAdFreeReward { get; private set => setProperty(ref field, value); }

    public RewardProfileConfig? NextProfileReward { get; private set => setProperty(ref field, value); }

    public RewardPassConfig? NextPassReward { get; private set => setProperty(ref field, value); }

    public bool AnyNextRewards =>
        NextCurrencyReward is not null || NextShardRewardGeneration is not null || NextArtefactRewardGeneration is not null
        || NextEvolutionStoneReward is not null || NextTrapReward is not null || NextAdFreeReward is not null
        || NextProfileReward is not null || NextPassReward is not null;

    /// <summary>All queued rewards that need no card, including the one that is offered now.</summary>
    public Chest Chest => new(
        [.. rewardsData.CurrencyRewards], [.. rewardsData.AdFreeRewards], [.. rewardsData.ProfileRewards], [.. rewardsData.PassRewards]);

    /// <summary>
    /// Call this once per frame. Offers the next reward, unless one is offered already or the screen mustn't be interrupted.
    /// </summary>
    public void Update()
    {
        if (AnyNextRewards || (!forceReward && dependencies.Views.GetTop() is null or IUninterruptibleScreen { IsUninterruptible: true }))
            return;
        // Empty queues are skipped, because this runs in every frame.
        if (rewardsData.ShardRewards.Count > 0)
            RemoveInvalid(rewardsData.ShardRewards, reward => reward.GenerateShard(avatars) is null);
        if (rewardsData.ArtefactRewards.Count > 0)
            RemoveInvalid(rewardsData.ArtefactRewards, reward => reward.GenerateArtefact(artefacts) is null);
        if (rewardsData.TrapRewards.Count > 0)
            RemoveInvalid(rewardsData.TrapRewards, reward => traps.Find(reward.ID) is null);
        if (rewardsData.CurrencyRewards is [var currency, ..])
            NextCurrencyReward = currency;
        else if (rewardsData.ShardRewards is [var shard, ..])
            NextShardRewardGeneration = shard;
        else if (rewardsData.ArtefactRewards is [var artefact, ..])
            NextArtefactRewardGeneration = artefact;
        else if (rewardsData.EvolutionStoneRewards is [var stone, ..])
            NextEvolutionStoneReward = stone;
        else if (rewardsData.TrapRewards is [var trap, ..])
            NextTrapReward = trap;
        else if (rewardsData.AdFreeRewards is [var adFree, ..])
            NextAdFreeReward = adFree;
        else if (rewardsData.ProfileRewards is [var picture, ..])
            NextProfileReward = picture;
        else if (rewardsData.PassRewards is [var pass, ..])
            NextPassReward = pass;
        else
            forceReward = false;
    }

    /// <summary>Credits a queued reward. Does nothing if it is no longer queued.</summary>
    public void Reward(CurrencyData bundle) => SaveIfChanged(Give(bundle));

    public void Reward(RewardAdFreeTimeConfig reward) => SaveIfChanged(Give(reward));

    public void Reward(RewardProfileConfig reward) => SaveIfChanged(Give(reward));

    public void Reward(RewardPassConfig reward) => SaveIfChanged(Give(reward));

    public void Reward(Chest chest)
    {
        var isChanged = false;
        foreach (var money in chest.Money)
            isChanged |= Give(money);
        foreach (var adFreeTime in chest.AdFreeTime)
            isChanged |= Give(adFreeTime);
        foreach (var profileReward in chest.ProfileRewards)
            isChanged |= Give(profileReward);
        foreach (var pass in chest.Passes)
            isChanged |= Give(pass);
        SaveIfChanged(isChanged);
    }

    /// <summary>
    /// Credits the rewards of a fight at once, without a queue. The score is left out, because it isn't a currency.
    /// </summary>
    public void Reward(BattleRewards rewards)
    {
        currencies.Add(rewards.Currencies);
        avatars.GainSpecificShard(rewards.ShardID, rewards.ShardAmount);
        dependencies.Save();
    }

    public void Reward(ShardData shard)
    {
        if (!TryDequeue(rewardsData.ShardRewards, NextShardRewardGeneration))
            return;
        avatars.GainSpecificShard(shard.ShardId, shard.Amount);
        NextShardRewardGeneration = null;
        NotifyAndSave();
    }

    public void Reward(ArtefactData artefact)
    {
        if (!TryDequeue(rewardsData.ArtefactRewards, NextArtefactRewardGeneration))
            return;
        artefacts.GainArtefact(artefact);
        NextArtefactRewardGeneration = null;
        NotifyAndSave();
    }

    public void Reward(RewardTrapConfig trap)
    {
        if (!TryDequeue(rewardsData.TrapRewards, trap))
            return;
        traps.GainTrap(trap);
        NextTrapReward = null;
        NotifyAndSave();
    }

    /// <summary>Rerolls the offered shards. The value is the number of rerolls that remain.</summary>
    public void SetNextShardRewardRerolls(int value) => Reroll(NextShardRewardGeneration, value, nameof(SetNextShardRewardRerolls));

    public void SetNextArtefactRewardRerolls(int value) => Reroll(NextArtefactRewardGeneration, value, nameof(SetNextArtefactRewardRerolls));

    public void SetNextEvolutionStoneRewardRerolls(int value) => Reroll(NextEvolutionStoneReward, value, nameof(SetNextEvolutionStoneRewardRerolls));

    /// <summary>Adds the gold bonus that the player has earned by resets.</summary>
    public long ApplyGoldBoost(long amount) => OverflowUtility.MultiplyFloored(amount, reset.GoldBoost / 100 + 1);

    static bool TryDequeue<T>(List<T> queue, T? reward) where T : class => reward is not null && queue.Remove(reward);

    /// <summary>
    /// Removes rewards that can no longer be generated from the front of a queue, because they would block all others.
    /// </summary>
    static void RemoveInvalid<T>(List<T> queue, Predicate<T> isInvalid)
    {
        var randomState = RandomGenerator.Shared.State;
        while (queue.Count > 0 && isInvalid(queue[0]))
        {
            Log.Error($"Removed a queued reward that can't be generated with this configuration: {JsonSerializer.Default.Serialize(queue[0]!)}");
            queue.RemoveAt(0);
        }
        RandomGenerator.Shared.State = randomState;
    }

    void Reroll(SeededReward? reward, int rerolls, string name)
    {
        if (reward is null)
            return;
        reward.UpdateSeed();
        reward.Rerolls = rerolls;
        onPropertyChanged(name, this, rerolls);
        dependencies.Save();
    }

    /// <returns>False if it was no longer in its queue.</returns>
    bool Give(CurrencyData bundle)
    {
        if (rewardsData.CurrencyRewards.Remove(bundle))
        {
            currencies.Add(bundle);
            NextCurrencyReward = null;
            return true;
        }
        // The stones of an offered card have a queue of their own, but are also a currency.
        if (TryDequeue(rewardsData.EvolutionStoneRewards, NextEvolutionStoneReward))
        {
            currencies.Add(bundle);
            NextEvolutionStoneReward = null;
            return true;
        }
        return false;
    }

    bool Give(RewardAdFreeTimeConfig reward)
    {
        if (!TryDequeue(rewardsData.AdFreeRewards, reward))
            return false;
        ads.ExtendAdsFreeExpirationDate(reward.Amount);
        NextAdFreeReward = null;
        return true;
    }

    bool Give(RewardProfileConfig reward)
    {
        if (!TryDequeue(rewardsData.ProfileRewards, reward))
            return false;
        foreach (var picture in reward.PictureIDs)
            profile.UnlockProfilePicture(picture);
        foreach (var frame in reward.FrameIDs)
            profile.UnlockProfileFrame(frame);
        NextProfileReward = null;
        return true;
    }

    bool Give(RewardPassConfig reward)
    {
        if (!TryDequeue(rewardsData.PassRewards, reward))
            return false;
        foreach (var pass in reward.PassIds)
            passes.UnlockPass(pass);
        NextPassReward = null;
        return true;
    }

    void SaveIfChanged(bool isChanged)
    {
        if (isChanged)
            NotifyAndSave();
    }

    void NotifyAndSave()
    {
        onPropertyChanged(nameof(Reward));
        dependencies.Save();
    }
}
