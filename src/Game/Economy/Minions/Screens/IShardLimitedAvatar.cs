namespace Brindlefog;

/// <summary>A minion that is offered to a slot with a limit on shards.</summary>
public interface IShardLimitedAvatar : IAvatar
{
    /// <summary>The most shards that a minion in this slot may have.</summary>
    int MaxSlotCards { get; }

    bool HasTooManyShards { get; }
}
