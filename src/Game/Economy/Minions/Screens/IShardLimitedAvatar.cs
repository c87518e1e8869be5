namespace Brindlefog;

/// <summary>A minion that is offered to a slot with a limit on shards.</summary>
public interface IShardLimitedAvatar : IAvatar
{
    int MaxSlotCards { get; }

    bool HasTooManyShards { get; }
}
