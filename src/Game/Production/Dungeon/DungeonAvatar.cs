namespace Brindlefog;

/// <summary>A minion that works in the dungeon, or a candidate for it.</summary>
public sealed class DungeonAvatar(IAvatar avatar, int maxSlotCards) : WorkingAvatar(avatar, maxSlotCards);
