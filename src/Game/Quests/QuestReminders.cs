namespace Brindlefog;

/// <summary>A list that nobody has finished and the next one, the weekly event, and a free spin.</summary>
public sealed class QuestReminders(Func<Features> getFeatures) : IReminderSource
{
    /// <summary>Before the day ends, and after it, when people are awake again.</summary>
    const double Warning = 5 * 3600, Morning = 7 * 3600;

    public IEnumerable<Reminder> GetReminders()
    {
        var features = getFeatures();
        var unlocks = features.MapUnlocks;
        if (unlocks.IsDailyQuestUnlocked)
        {
            var left = features.DailyQuests.EventTimer.TimeUntilFinished;
            if (!features.DailyQuests.AreAllQuestsCompleted)
                yield return new(Localizer.L(LC.NOTIFICATION_DAILYQUEST_NEAR_END_TITLE), Localizer.L(LC.NOTIFICATION_DAILYQUEST_NEAR_END_DESCRIPTION), left - Warning);
            yield return new(Localizer.L(LC.NOTIFICATION_DAILYQUEST_TITLE), Localizer.L(LC.NOTIFICATION_DAILYQUEST_DESCRIPTION), left + Morning);
        }

        if (unlocks.IsWeeklyQuestUnlocked)
        {
            var (title, text) = features.WeeklyQuests.State == WeeklyQuestState.QuestActive
                ? (LC.NOTIFICATION_WEEKLYQUEST_OVER_TITLE, LC.NOTIFICATION_WEEKLYQUEST_OVER_DESCRIPTION)
                : (LC.NOTIFICATION_WEEKLYQUEST_NEW_TITLE, LC.NOTIFICATION_WEEKLYQUEST_NEW_DESCRIPTION);
            yield return new(Localizer.L(title), Localizer.L(text), features.WeeklyQuests.EventTimer.TimeUntilFinished);
        }

        if (unlocks.IsDailySpinUnlocked)
            yield return new(Localizer.L(LC.NOTIFICATION_SPIN_TITLE), Localizer.L(LC.NOTIFICATION_SPIN_DESCRIPTION), features.DailySpins.RemainingTimeTillNextFreeSpin);
    }
}
