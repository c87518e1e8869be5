namespace Brindlefog;

/// <summary>A minion that is copied, or a candidate for it.</summary>
public sealed class ReplicatorAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards);
