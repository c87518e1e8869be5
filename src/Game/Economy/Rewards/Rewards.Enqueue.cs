namespace Brindlefog;

public sealed partial class Rewards
{
    /// <summary>Queues a reward from the shop or a coupon, and draws from its weighted lists.</summary>
    /// <param name="bonusItems">Given in addition. Only its shards, artefacts and evolution stones are drawn.</param>
    /// <param name="forceReward">Offers it at once, even over an <see cref="IUninterruptibleScreen"/>.</param>
    /// <param name="applyResetGoldBonus">Whether gold gets the bonus that the player has earned by resets.</param>
    public void Enqueue(RewardConfig item, RewardConfig? bonusItems, bool forceReward, bool applyResetGoldBonus)
    {
        this.forceReward = forceReward;
        var seed = RandomSeed.Next();
        var bonus = bonusItems ?? new RewardConfig();
        RewardConfig[] configs = [item, bonus];
        foreach (var config in configs)
        {
            foreach (var entry in randomWeighted(config.AvatarBoni, seed))
                Enqueue(ShardRewardGenerationData.WithReroll(entry, config.AvatarBoni));
        }
        foreach (var config in configs)
        {
            foreach (var entry in randomWeighted(config.ArtefactBoni, seed))
                EnqueueEach(entry, config.ArtefactBoni);
        }
        foreach (var config in configs)
        {
            foreach (var entry in randomWeighted(config.EvolutionStoneBoni, seed))
                Enqueue(EvolutionStoneRewardGenerationData.WithReroll(entry));
        }
        rewardsData.ProfileRewards.AddRange([.. randomWeighted(item.ProfileBoni), .. bonus.ProfileBoni]);
        EnqueueTogether([.. randomWeighted(item.CurrencyBoni), .. bonus.CurrencyBoni], applyResetGoldBonus);
        rewardsData.AdFreeRewards.AddRange([.. randomWeighted(item.AdFreeBoni), .. bonus.AdFreeBoni]);
        rewardsData.PassRewards.AddRange([.. item.PassBoni, .. bonus.PassBoni]);
        rewardsData.TrapRewards.AddRange([.. item.TrapBoni, .. bonus.TrapBoni]);
        dependencies.Save();
    }

    /// <summary>
    /// Queues every entry of a reward without drawing, because quests, achievements and rankings promise all of them. An entry for
    /// artefacts gives a single one, whatever its amount.
    /// </summary>
    public void Enqueue(RewardConfig reward)
    {
        rewardsData.CurrencyRewards.AddRange(
            reward.CurrencyBoni.Select(entry => new CurrencyData(entry.Currency, entry.TotalAmount)));
        rewardsData.AdFreeRewards.AddRange(reward.AdFreeBoni);
        rewardsData.ShardRewards.AddRange(reward.AvatarBoni.Select(entry => ShardRewardGenerationData.WithoutReroll(
            new ShardData(entry.Faction, entry.Rarity, entry.Type, entry.ShardId, entry.Amount))));
        rewardsData.ArtefactRewards.AddRange(reward.ArtefactBoni.Select(ArtefactRewardGenerationData.WithSinglePossibleReward));
        rewardsData.ProfileRewards.AddRange(reward.ProfileBoni);
        rewardsData.PassRewards.AddRange(reward.PassBoni);
        rewardsData.TrapRewards.AddRange(reward.TrapBoni);
        rewardsData.EvolutionStoneRewards.AddRange(
            reward.EvolutionStoneBoni.Select(EvolutionStoneRewardGenerationData.WithReroll));
        dependencies.Save();
    }

    // The next methods don't save: the caller does.

    public void Enqueue(CurrencyData reward) => rewardsData.CurrencyRewards.Add(reward);

    public void Enqueue(ShardRewardGenerationData reward) => rewardsData.ShardRewards.Add(reward);

    public void Enqueue(ArtefactRewardGenerationData reward) => rewardsData.ArtefactRewards.Add(reward);

    public void Enqueue(EvolutionStoneRewardGenerationData reward) => rewardsData.EvolutionStoneRewards.Add(reward);

    public void Enqueue(RewardTrapConfig reward) => rewardsData.TrapRewards.Add(reward);

    public void Enqueue(RewardAdFreeTimeConfig reward) => rewardsData.AdFreeRewards.Add(reward);

    public void Enqueue(RewardProfileConfig reward) => rewardsData.ProfileRewards.Add(reward);

    public void Enqueue(RewardPassConfig reward) => rewardsData.PassRewards.Add(reward);

    // The next methods save.

    /// <param name="possibleRewards">What a reroll draws from.</param>
    public void Enqueue(RewardAvatarConfig avatar, IEnumerable<RewardAvatarConfig> possibleRewards)
    {
        Enqueue(ShardRewardGenerationData.WithReroll(avatar, possibleRewards));
        dependencies.Save();
    }

    /// <inheritdoc cref="Enqueue(RewardAvatarConfig, IEnumerable{RewardAvatarConfig})"/>
    public void Enqueue(RewardArtefactConfig artefact, IReadOnlyList<RewardArtefactConfig> possibleRewards)
    {
        EnqueueEach(artefact, possibleRewards);
        dependencies.Save();
    }

    public void Enqueue(RewardEvolutionStoneConfig evolutionStone)
    {
        Enqueue(EvolutionStoneRewardGenerationData.WithReroll(evolutionStone));
        dependencies.Save();
    }

    void EnqueueEach(RewardArtefactConfig artefact, IReadOnlyList<RewardArtefactConfig> possibleRewards)
    {
        for (var i = 0; i < artefact.Amount; i++)
            Enqueue(ArtefactRewardGenerationData.WithMultiplePossibleRewards(artefact, possibleRewards));
    }

    /// <summary>Adds all currencies up, so that they are shown as one reward.</summary>
    void EnqueueTogether(IEnumerable<RewardCurrencyConfig> entries, bool applyResetGoldBonus)
    {
        var bundle = new CurrencyData();
        foreach (var entry in entries)
        {
            var isBoosted = applyResetGoldBonus && entry.Currency == Currency.Gold;
            bundle.Increment(entry.Currency, isBoosted ? ApplyGoldBoost(entry.TotalAmount) : entry.TotalAmount);
        }
        if (!bundle.IsZero)
            Enqueue(bundle);
    }
}
