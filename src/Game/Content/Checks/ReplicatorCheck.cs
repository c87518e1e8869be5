namespace Brindlefog;

sealed class ReplicatorCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var replicator = config.Replicator;
        var (least, most) = (replicator.MinRewardedMinionShards, replicator.MaxRewardedMinionShards);
        findings.Require(least >= 1 && most >= least, "replicator", "makes at least one shard");
        findings.Require(most > 0 && replicator.MaxDurationInMinutes > 0 && replicator.MaxDurationInMinutes % most == 0,
            "replicator, maxDurationInMinutes", "is whole minutes for each shard");
        findings.Require(replicator.BaseSoulCostPerRewardedShard >= 1 && replicator is { SoulCostMinionShardExponent: >= 0, SoulCostMinionRarityExponent: >= 0 },
            "replicator, baseSoulCostPerRewardedShard", "is at least 1 and the exponents are at least 0, because shards that cost no souls can't be made");
        findings.Require(replicator.FinishDiamondCostPerMinute > 0, "replicator, finishDiamondCostPerMinute", "is above 0");
        findings.Require(replicator.MinPossibleSlotCardAmount > 0, "replicator, minPossibleSlotCardAmount", "is above 0");
        findings.Require(replicator.SlotUnlocks.Count >= 2 && replicator.SlotUnlocks.Select(unlock => unlock.SlotIndex).SequenceEqual(Enumerable.Range(0, replicator.SlotUnlocks.Count)),
            "replicator, slotUnlocks", "has two slots or more, counted from 0");
        findings.Require(replicator.SlotUnlocks.Skip(1).All(unlock => unlock.Cost > 0), "replicator, slotUnlocks", "has a price for all but the first");
        findings.Require(replicator.SlotUpgrades.Select(step => step.Level).SequenceEqual(Enumerable.Range(1, replicator.MaxSlotUpgrades)),
            "replicator, slotUpgrades", "has the levels from 1 without a gap");
        findings.Require(replicator.SlotUpgrades.All(step => step.Cost > 0) && replicator.SlotUpgrades.Select(step => step.Currency).Distinct().Count() <= 1,
            "replicator, slotUpgrades", "has prices, all in the same currency, because the popup can't show more");
    }
}
