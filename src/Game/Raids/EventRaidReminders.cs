namespace Brindlefog;

/// <summary>A new event raid, and fresh stages in the running one, for whoever can take part.</summary>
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
