namespace Brindlefog;

/// <summary>A minion that works in the dungeon, or a candidate for it.</summary>
public sealed class DungeonAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards)
{
    /// <summary>A sort key: available minions first, then those that the slot accepts.</summary>
    public override int Usability => (IsAvailable ? 8 : 0) + (HasTooManyShards ? 0 : 4);
}
