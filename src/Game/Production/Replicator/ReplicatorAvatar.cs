namespace Brindlefog;

/// <summary>A minion seen from a slot of the replicator.</summary>
public sealed class ReplicatorAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards)
{
    /// <summary>Free ones first, and among them those that the slot takes.</summary>
    public override int Usability => (IsAvailable ? 8 : 0) + (HasTooManyShards ? 0 : 4);
}
