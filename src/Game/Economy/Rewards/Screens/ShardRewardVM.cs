namespace Brindlefog;

public sealed class ShardRewardVM(ShardData shard, SeededReward drawn, Avatars avatars, Rewards rewards, IViews views)
    : CardRewardVM(views, drawn, rewards.SetNextShardRewardRerolls)
{
    public ShardData Shard => shard;

    public RevealedShardView.VM ShardViewModel { get; } = new(avatars, shard.ShardId, shard.Amount);

    public override string? MinionName => ShardViewModel.Name is { } name ? Localizer.L(name) : null;

    protected override void Take() => rewards.Reward(shard);
}
