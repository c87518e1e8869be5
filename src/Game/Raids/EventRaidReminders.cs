namespace Brindlefog;

/// <summary>A new event raid, and fresh stages in the running one, for whoever can take part.</summary>
public sealed class EventRaidReminders(Func<Raids> getRaids, Func<bool> isUnlocked) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders()
    {
        var raids = getRaids();
        if (!raids.IsEventRaidEnabled || !isUnlocked())
            return [];
        return
        [
            new(Localizer.L(LC.NOTIFICATION_RAID_RESTART_TITLE), Localizer.L(LC.NOTIFICATION_RAID_RESTART_DESCRIPTION), raids.RemainingEventRaidTimeInSeconds),
            new(Localizer.L(LC.NOTIFICATION_RAID_RESET_TITLE), Localizer.L(LC.NOTIFICATION_RAID_RESET_DESCRIPTION), raids.RemainingEventRaidResetTimeInSeconds),
        ];
    }
}
