namespace Brindlefog;

/// <summary>A minion that is copied, or a candidate for it.</summary>
public sealed class ReplicatorAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards)
{
    /// <summary>A sort key: available minions first, then those that the slot accepts.</summary>
    public override int Usability => (IsAvailable ? 8 : 0) + (HasTooManyShards ? 0 : 4);
}
