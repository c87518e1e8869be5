namespace Brindlefog;

/// <summary>Notifications shortly before the end of a season and at the start of the next one.</summary>
public sealed class ArenaReminders(Arena arena, MapUnlocks unlocks) : IReminderSource
{
    const double SecondsBeforeEnd = 36 * 3600;

    public IEnumerable<Reminder> GetReminders()
    {
        if (!arena.IsEnabled || !unlocks.IsArenaUnlocked)
            return [];
        var remaining = arena.RemainingSeasonDuration.TotalSeconds;
        return
        [
            new(Localizer.L(LC.NOTIFICATION_ARENA_NEAR_END_TITLE), Localizer.L(LC.NOTIFICATION_ARENA_NEAR_END_DESCRIPTION), remaining - SecondsBeforeEnd),
            new(Localizer.L(LC.NOTIFICATION_ARENA_SEASON_TITLE), Localizer.L(LC.NOTIFICATION_ARENA_SEASON_DESCRIPTION), remaining),
        ];
    }
}
