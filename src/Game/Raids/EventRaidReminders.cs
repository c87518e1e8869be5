namespace Brindlefog;

/// <summary>Notifications for the next event raid and for the next reset of the running one.</summary>
public sealed class EventRaidReminders(Raids raids, MapUnlocks unlocks) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders()
    {
        if (!raids.IsEventRaidEnabled || !unlocks.IsEventRaidUnlocked)
            return [];
        return
        [
            new(Localizer.L(LC.NOTIFICATION_RAID_RESTART_TITLE), Localizer.L(LC.NOTIFICATION_RAID_RESTART_DESCRIPTION), raids.RemainingEventRaidTimeInSeconds),
            new(Localizer.L(LC.NOTIFICATION_RAID_RESET_TITLE), Localizer.L(LC.NOTIFICATION_RAID_RESET_DESCRIPTION), raids.RemainingEventRaidResetTimeInSeconds),
        ];
    }
}
