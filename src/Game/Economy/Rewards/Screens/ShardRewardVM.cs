/*
 * Shows shards already drawn from a seeded reward and credits exactly these when taken.
 */
namespace Brindlefog;

public sealed class ShardRewardVM(ShardData shard, SeededReward seededReward, Avatars avatars, Rewards rewards, IViews views)
    : CardRewardVM(views, seededReward, rewards.SetNextShardRewardRerolls)
{
    /// <summary>
    /// RewardDialogs reads this to exclude the minion from a reroll.
    /// </summary>
    public ShardData Shard => shard;

    public RevealedShardView.VM ShardViewModel { get; } = new(avatars, shard.ShardId, shard.Amount);

    public override string? MinionName => ShardViewModel.Name is { } name ? Localizer.L(name) : null;

    protected override void Take() => rewards.Reward(shard);
}
