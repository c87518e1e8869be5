namespace Brindlefog;

/// <summary>A full store, for each room that works.</summary>
public sealed class DungeonReminders(Func<Features> getFeatures) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders()
    {
        var features = getFeatures();
        return !features.MapUnlocks.IsDungeonUnlocked ? [] : features.Dungeon.Buildings.Where(room => room.IsUnlocked).Select(room => new Reminder(
            Localizer.LocalizeFormatted(LC.NOTIFICATION_BUILDING_STORAGE_TITLE, Localizer.L(room.Name)),
            Localizer.L(LC.NOTIFICATION_BUILDING_STORAGE_DESCRIPTION),
            room.RemainingStorageTimeUntilFull));
    }
}
