namespace Brindlefog;

/// <summary>A minion seen from a place that takes only minions with so many shards.</summary>
public interface ILimitedAvatar : IAvatar
{
    int MaxSlotCards { get; }

    bool HasTooManyShards { get; }
}
