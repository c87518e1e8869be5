/*
 * Turns the time left until new missions and on each active mission into localized reminders, or
 * none while the tavern is locked.
 */
namespace Brindlefog;

/// <summary>One reminder for new missions, and one for each mission that ends.</summary>
public sealed class TavernReminders(Tavern tavern, MapUnlocks unlocks) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders()
    {
        if (!unlocks.IsTavernUnlocked)
            return [];
        // The list is filled at once, so its times are the seconds left at this call: 1.5 minutes
        // gives 90.
        return
        [
            new(Localizer.L(LC.NOTIFICATION_TAVERN_TITLE), Localizer.L(LC.NOTIFICATION_TAVERN_DESCRIPTION), tavern.RemainingDuration.TotalSeconds),
            .. tavern.ActiveMissions.Select(mission => new Reminder(
                Localizer.L(LC.NOTIFICATION_TAVERN_MISSION_TITLE), Localizer.L(LC.NOTIFICATION_TAVERN_MISSION_DESCRIPTION), mission.RemainingDuration.TotalSeconds)),
        ];
    }
}
