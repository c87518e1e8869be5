namespace Brindlefog;

/// <summary>A minion seen from a place in a mine.</summary>
public sealed class DungeonAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards)
{
    /// <summary>Free ones first, and among them those that the place takes.</summary>
    public override int Usability => (IsAvailable ? 8 : 0) + (HasTooManyShards ? 0 : 4);
}
