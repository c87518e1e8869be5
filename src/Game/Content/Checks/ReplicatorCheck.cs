/*
 * Tests the settings of the replicator, which makes minion shards for souls: the range of shards,
 * the duration, the prices, and the slots with their unlocks and upgrades. The rules stand in one
 * method and run in sequence, and later ones guard themselves against values that earlier ones
 * have already reported.
 */
namespace Brindlefog;

sealed class ReplicatorCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var replicator = config.Replicator;
        var (minimum, maximum) = (replicator.MinRewardedMinionShards, replicator.MaxRewardedMinionShards);
        findings.Require(minimum >= 1 && maximum >= minimum, "replicator",
            "minRewardedMinionShards must be at least 1, and maxRewardedMinionShards not below that");
        // The test for maximum > 0 must come first, because the remainder would otherwise divide
        // by zero. With 10 shards at most, 120 minutes give 12 for each, while 125 leave a
        // remainder of 5 and fail.
        findings.Require(maximum > 0 && replicator.MaxDurationInMinutes > 0 && replicator.MaxDurationInMinutes % maximum == 0,
            "replicator, maxDurationInMinutes",
            $"must be above 0 and a multiple of maxRewardedMinionShards ({maximum}), because each shard takes whole minutes, "
                + $"but is {replicator.MaxDurationInMinutes}");
        findings.Require(
            replicator.BaseSoulCostPerRewardedShard >= 1 && replicator is { SoulCostMinionShardExponent: >= 0, SoulCostMinionRarityExponent: >= 0 },
            "replicator", "baseSoulCostPerRewardedShard must be at least 1, and the exponents at least 0, because shards that cost no souls can't be made");
        findings.Require(replicator.FinishDiamondCostPerMinute > 0, "replicator, finishDiamondCostPerMinute",
            $"must be above 0, but is {replicator.FinishDiamondCostPerMinute}");
        findings.Require(replicator.MinPossibleSlotCardAmount > 0, "replicator, minPossibleSlotCardAmount",
            $"must be above 0, but is {replicator.MinPossibleSlotCardAmount}");
        var slotIndices = replicator.SlotUnlocks.Select(unlock => unlock.SlotIndex);
        // The numbers must also stand in this order in the configuration: 0, 2 and 1, 0 both fail.
        findings.Require(replicator.SlotUnlocks.Count >= 2 && slotIndices.SequenceEqual(Enumerable.Range(0, replicator.SlotUnlocks.Count)),
            "replicator, slotUnlocks", "must have at least two entries, with slotIndex 0, 1 and so on");
        // The first slot may be free, so it is skipped.
        findings.Require(replicator.SlotUnlocks.Skip(1).All(unlock => unlock.Cost > 0), "replicator, slotUnlocks",
            "cost must be above 0 in all but the first entry");
        // Compares with MaxSlotUpgrades numbers counted from 1, so a gap, a wrong order or a
        // different number of steps fails.
        findings.Require(replicator.SlotUpgrades.Select(step => step.Level).SequenceEqual(Enumerable.Range(1, replicator.MaxSlotUpgrades)),
            "replicator, slotUpgrades", "must have the levels 1, 2 and so on");
        // At most one currency, rather than exactly one, lets an empty list pass.
        findings.Require(replicator.SlotUpgrades.All(step => step.Cost > 0) && replicator.SlotUpgrades.Select(step => step.Currency).Distinct().Count() <= 1,
            "replicator, slotUpgrades", "must have costs above 0, all in the same currency, because the popup can't show more");
    }
}
