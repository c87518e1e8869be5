namespace Brindlefog;

/// <summary>Reminds the player of unfinished and new daily quests, of the weekly quest, and of a free spin.</summary>
public sealed class QuestReminders(DailyQuests dailyQuests, WeeklyQuests weeklyQuests, DailySpins spins, MapUnlocks unlocks) : IReminderSource
{
    /// <summary>Seconds before and after the end of the day. Most players are asleep when it ends.</summary>
    const double Warning = 5 * 3600, Morning = 7 * 3600;

    public IEnumerable<Reminder> GetReminders()
    {
        if (unlocks.IsDailyQuestUnlocked)
        {
            var remaining = dailyQuests.EventTimer.TimeUntilFinished;
            if (!dailyQuests.AreAllQuestsCompleted)
            {
                yield return new(
                    Localizer.L(LC.NOTIFICATION_DAILYQUEST_NEAR_END_TITLE), Localizer.L(LC.NOTIFICATION_DAILYQUEST_NEAR_END_DESCRIPTION), remaining - Warning);
            }
            yield return new(Localizer.L(LC.NOTIFICATION_DAILYQUEST_TITLE), Localizer.L(LC.NOTIFICATION_DAILYQUEST_DESCRIPTION), remaining + Morning);
        }

        if (unlocks.IsWeeklyQuestUnlocked)
        {
            var (title, text) = weeklyQuests.State == WeeklyQuestState.QuestActive
                ? (LC.NOTIFICATION_WEEKLYQUEST_OVER_TITLE, LC.NOTIFICATION_WEEKLYQUEST_OVER_DESCRIPTION)
                : (LC.NOTIFICATION_WEEKLYQUEST_NEW_TITLE, LC.NOTIFICATION_WEEKLYQUEST_NEW_DESCRIPTION);
            yield return new(Localizer.L(title), Localizer.L(text), weeklyQuests.EventTimer.TimeUntilFinished);
        }

        if (unlocks.IsDailySpinUnlocked)
            yield return new(Localizer.L(LC.NOTIFICATION_SPIN_TITLE), Localizer.L(LC.NOTIFICATION_SPIN_DESCRIPTION), spins.RemainingTimeTillNextFreeSpin);
    }
}
