namespace Brindlefog;

/// <summary>One reminder for each unlocked room, when its storage is full.</summary>
public sealed class DungeonReminders(Dungeon dungeon, MapUnlocks unlocks) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders() => !unlocks.IsDungeonUnlocked ? [] : dungeon.Buildings.Where(room => room.IsUnlocked).Select(room => new Reminder(
        Localizer.LocalizeFormatted(LC.NOTIFICATION_BUILDING_STORAGE_TITLE, Localizer.L(room.Name)),
        Localizer.L(LC.NOTIFICATION_BUILDING_STORAGE_DESCRIPTION),
        room.RemainingStorageTimeUntilFull));
}
