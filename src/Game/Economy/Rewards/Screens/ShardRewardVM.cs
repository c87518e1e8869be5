namespace Brindlefog;

public sealed class ShardRewardVM(ShardData shard, DrawnReward drawn, Avatars avatars, Rewards rewards, IViews views)
    : TurnedRewardVM(views, drawn, rewards.SetNextShardRewardRerolls)
{
    public ShardData Shard => shard;

    public RevealedShardView.VM Face { get; } = new(avatars, shard.ShardId, shard.Amount);

    public override string? MinionName => Face.Name is { } name ? Localizer.L(name) : null;

    protected override void Take() => rewards.Reward(shard);
}
