namespace Brindlefog;

/// <summary>New notes on the board, and everybody who comes back from a mission.</summary>
public sealed class TavernReminders(Func<Tavern> getTavern, Func<bool> isUnlocked) : IReminderSource
{
    public IEnumerable<Reminder> GetReminders()
    {
        if (!isUnlocked())
            return [];
        var tavern = getTavern();
        return
        [
            new(Localizer.L(LC.NOTIFICATION_TAVERN_TITLE), Localizer.L(LC.NOTIFICATION_TAVERN_DESCRIPTION), tavern.RemainingDuration.TotalSeconds),
            .. tavern.ActiveMissions.Select(mission => new Reminder(
                Localizer.L(LC.NOTIFICATION_TAVERN_MISSION_TITLE), Localizer.L(LC.NOTIFICATION_TAVERN_MISSION_DESCRIPTION), mission.RemainingDuration.TotalSeconds)),
        ];
    }
}
